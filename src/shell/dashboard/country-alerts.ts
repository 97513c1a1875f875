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

  /** Asks whether there are any. False when nobody can tell: then it stays as it was. */
  async checkInfoAlertsSync(): Promise<boolean> {
    try {
      this.available.set(await this.sync.syncInfoAlerts());
      return true;
    } catch (error) {
      console.error('The alerts of the country are unknown', error);
      return false;
    }
  }

  /** For who asks for them. */
  async launchInfoAlertsDrawer(): Promise<void> {
    this.isDue.set(false);
    if (await this.alerts.while(() => this.checkInfoAlertsSync())) await this.show();
    else if (this.network.online()) await this.alerts.showAlertToast('common_serverError');
  }

  /** Shows them by themselves, when there are any. They stay due while they are unknown, or the user is on another page. */
  async showWhenDue(): Promise<void> {
    if (!this.isDue()) return;
    this.isDue.set(false);
    const isKnown = await this.checkInfoAlertsSync();
    if (isKnown && !this.available()) return;
    if (isKnown && this.navigator.address.startsWith('/side-menu/')) await this.show();
    else this.isDue.set(true);
  }

  private show(): Promise<void> {
    return this.showing.run(() => this.overlays.drawer('info-alert-drawer'));
  }
}
