import { inject, Injectable } from '@angular/core';
import { FAILED, lookUp } from '@app/core/look-up';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { AppUpdates } from './app-updates';
import { inTime } from './in-time';
import { Maintenance } from './maintenance';

export interface Notice {
  outage?: MaintenanceNotice;
  mustUpdate: boolean;
}

/** Kept from the last answer: there was something to tell. */
const NOTICE_WAS_TOLD = 'NOTICE_WAS_TOLD';

/** How long a start waits that has reason to expect another notice. */
const PATIENCE_WHEN_EXPECTED = 10_000;

/** What people have to know before they use the app: that the backend is or will be down, that the app must be updated. */
@Injectable({ providedIn: 'root' })
export class Notices {
  private readonly maintenance = inject(Maintenance);
  private readonly store = inject(KeyValueStore);
  private readonly updates = inject(AppUpdates);
  private isExpected: Promise<boolean | undefined> = Promise.resolve(false);

  /** Where nobody can tell, there is nothing to tell. */
  async ask(): Promise<Notice> {
    this.isExpected = this.store.get<boolean>(NOTICE_WAS_TOLD).catch(() => false);
    const answers = [lookUp(this.maintenance.checkServerMaintainStatus()), lookUp(this.updates.checkAppVersionUpdate())] as const;
    const [outage, mustUpdate] = await Promise.all(answers);
    const notice = { outage: outage === FAILED ? undefined : outage, mustUpdate: mustUpdate === true };
    const isNews = !!notice.outage || notice.mustUpdate;
    if (isNews || (outage !== FAILED && mustUpdate !== FAILED)) void this.store.set(NOTICE_WAS_TOLD, isNews).catch(() => undefined);
    return notice;
  }

  /** The answer, or nothing when it takes too long. After a start with a notice it may take longer, since that may still hold. */
  async inTime(answer: Promise<Notice>): Promise<Notice | undefined> {
    return inTime(answer, (await this.isExpected) ? PATIENCE_WHEN_EXPECTED : undefined);
  }

  /** Ends when it has been read; false when the app can't be used. */
  async tell({ outage, mustUpdate }: Notice): Promise<boolean> {
    if (outage && !(await this.maintenance.callMaintenanceScreen(outage))) return false;
    if (mustUpdate) await this.updates.showUpdateAlert();
    return true;
  }
}
