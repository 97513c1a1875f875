/*
 * Turns the two network events into the networkAvailable setting, a standing notice or a toast,
 * and signals for others. Both handlers store the setting before they publish, so a subscriber
 * that reads it finds the new state. Going offline stops the token renewal, and coming back starts
 * it again for a signed-in user.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { SecurityService } from '@app/services/session/security.service';
import { AlertUtil } from '@app/ui/alert/alert.service';

const BACK_ONLINE = 3000;

/** Says that the network is gone until it is back, and has everybody go on who waited for it. */
@Injectable({ providedIn: 'root' })
export class NetworkNotices {
  private readonly alerts = inject(AlertUtil);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly security = inject(SecurityService);

  constructor() {
    this.events.subscribe(AppConstants.EVENT_NETWORK_OFFLINE, () => this.lostConnection());
    this.events.subscribe(AppConstants.EVENT_NETWORK_ONLINE, () => this.connectedBack());
  }

  private lostConnection(): void {
    this.globals.setGeneralSettings({ networkAvailable: false });
    this.events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP);
    void this.alerts.setNotice('common_lostConnection');
  }

  private connectedBack(): void {
    this.globals.setGeneralSettings({ networkAvailable: true });
    // Without a text this takes down the notice that lostConnection put up.
    void this.alerts.setNotice();
    void this.alerts.showAlertToast('common_connectedBack', BACK_ONLINE);
    this.events.publish(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS);
    // Nobody signed in means no token to renew, so the scheduler stays stopped.
    if (this.security.userAlreadyLogin()) this.events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART);
  }
}
