import { inject, Injectable, signal } from '@angular/core';
import { Globals } from '../../core/globals/globals';
import { DataSyncService } from '../../services/sync/data-sync.service';
import { AlertUtil } from '../../ui/alert/alert.service';
import { Overlays } from '../../ui/navigation/overlays';

/** What the people of the user's country have to know, like a strike or a closed border. */
@Injectable({ providedIn: 'root' })
export class CountryAlerts {
  private readonly alerts = inject(AlertUtil);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly sync = inject(DataSyncService);
  private readonly available = signal(false);

  readonly infoAlertsAvailable = this.available.asReadonly();

  async checkInfoAlertsSync(): Promise<void> {
    this.available.set(await this.sync.syncInfoAlerts().catch(() => false));
  }

  /** Shows them; by itself only when there are any. */
  async launchInfoAlertsDrawer(byItself = false): Promise<void> {
    try {
      this.available.set(await this.sync.syncInfoAlerts());
    } catch (error) {
      console.error('The alerts of the country are unknown', error);
      this.available.set(false);
      return this.alerts.showAlertToast('common_serverError');
    } finally {
      this.globals.tempData.shouldAutoDisplayInfoAlertPopup.set(false);
    }
    if (byItself && !this.available()) return;
    if (!this.overlays.isOpen('info-alert-drawer')) await this.overlays.drawer('info-alert-drawer');
  }
}
