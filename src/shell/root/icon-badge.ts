/*
 * Works out the badge anew each time EVENT_UPDATE_ICON_BADGE is published. The event brings no
 * number; the counts come from Globals, so they have to be stored there before publishing.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { AppBadge } from '@app/platform/app-badge';

/** The number on the app's icon: unread shipments and notifications. */
@Injectable({ providedIn: 'root' })
export class IconBadge {
  private readonly badge = inject(AppBadge);
  private readonly globals = inject(Globals);

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_UPDATE_ICON_BADGE, () => {
      this.count().catch((error: unknown) => console.error('The badge stays as it is', error));
    });
  }

  private async count(): Promise<void> {
    if (!(await this.badge.supported())) return;
    // Read after the wait for supported(), so a count that changed meanwhile is included. Unread
    // counts of 2 and 1 with 4 notifications give 7.
    const { shipmentsToMeUnreadCount, shipmentsFromMeUnreadCount } = this.globals.notificationSettings();
    await this.badge.set(shipmentsToMeUnreadCount + shipmentsFromMeUnreadCount + this.globals.getAllNotificationsUnreadCount());
  }
}
