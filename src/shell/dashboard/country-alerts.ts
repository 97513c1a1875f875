import { inject, Injectable, signal } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { NetworkState } from '@app/platform/network-state';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';

/** What the people of the user's country have to know, like a strike or a closed border. */
@Injectable({ providedIn: 'root' })
export class CountryAlerts {
  private readonly alerts = inject(AlertUtil);
  private readonly navigator = inject(Navigator);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly sync = inject(DataSyncService);
  private readonly isDue = inject(Globals).tempData.shouldAutoDisplayInfoAlertPopup;
  private readonly available = signal(false);
  private readonly showing = new Attempt();

  readonly infoAlertsAvailable = this.available.asReadonly();

  async checkInfoAlertsSync(): Promise<void> {
    this.available.set(await this.sync.syncInfoAlerts().catch(() => false));
  }

  /** For who asks for them. */
  async launchInfoAlertsDrawer(): Promise<void> {
    if (await this.alerts.while(() => this.refresh())) await this.show();
  }

  /** Shows them by themselves, when there are any. Who has gone on to another page meanwhile sees them when coming back. */
  async showWhenDue(): Promise<void> {
    if (!this.isDue() || !(await this.refresh()) || !this.available()) return;
    if (this.navigator.address.startsWith('/side-menu/')) await this.show();
    else this.isDue.set(true);
  }

  private show(): Promise<void> {
    return this.showing.run(() => this.overlays.drawer('info-alert-drawer'));
  }

  /** False when they are unknown. The user is told, also by the line that says all the time that the phone is offline. */
  private async refresh(): Promise<boolean> {
    this.isDue.set(false);
    try {
      this.available.set(await this.sync.syncInfoAlerts());
      return true;
    } catch (error) {
      console.error('The alerts of the country are unknown', error);
      this.available.set(false);
      if (this.network.online()) await this.alerts.showAlertToast('common_serverError');
      return false;
    }
  }
}
