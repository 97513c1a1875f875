import { inject, Injectable } from '@angular/core';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';
import { AppUpdates } from './app-updates';
import { Maintenance } from './maintenance';

export interface Notice {
  outage?: MaintenanceNotice;
  mustUpdate: boolean;
}

/** What people have to know before they use the app: that the backend is or will be down, that the app must be updated. */
@Injectable({ providedIn: 'root' })
export class Notices {
  private readonly maintenance = inject(Maintenance);
  private readonly updates = inject(AppUpdates);

  async ask(): Promise<Notice> {
    const [outage, mustUpdate] = await Promise.all([this.maintenance.checkServerMaintainStatus(), this.updates.checkAppVersionUpdate()]);
    return { outage, mustUpdate };
  }

  /** Ends when it has been read; false when the app can't be used. */
  async tell({ outage, mustUpdate }: Notice): Promise<boolean> {
    if (outage && !(await this.maintenance.callMaintenanceScreen(outage))) return false;
    if (mustUpdate) await this.updates.showUpdateAlert();
    return true;
  }
}
