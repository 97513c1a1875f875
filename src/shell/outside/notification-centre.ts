/*
 * Opens the notification centre, on request by event or by a direct call. Fresh data is loaded
 * before the page is shown, and two flags in the shared `tempData` remember an opening that is
 * still due.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { injectForTap } from '@app/ui/missing-code';
import { Navigator } from '@app/ui/navigation/navigator';

/** Opens the notification centre for whoever asks, with what is new. */
@Injectable({ providedIn: 'root' })
export class NotificationCentre {
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly notifications = injectForTap(() =>
    import('@app/services/notifications/notifications.service').then((m) => m.NotificationsService),
  );

  constructor() {
    this.events.subscribe(AppConstants.EVENT_LAUNCH_NOTIFICATION_CENTER, () => void this.open());
  }

  async open(): Promise<void> {
    const { launchNotificationCenter, needToLaunchNotificationCenter } = this.globals.tempData;
    // During the splash page only the wish is noted; no data is loaded and no page opened.
    if (this.navigator.address === '/splash') return launchNotificationCenter.set(true);
    await (await this.notifications()).setNotificationsData();
    // On the page already, a refresh event replaces a second copy of it in the history.
    if (this.navigator.address.endsWith('/notification-center')) return this.events.publish(AppConstants.NOTIFICATION_REFRESH);
    // Both flags are cleared before navigating, so the opening that happens now is no longer
    // marked as due.
    launchNotificationCenter.set(false);
    needToLaunchNotificationCenter.set(false);
    await this.navigator.forward('/notification-center');
  }
}
