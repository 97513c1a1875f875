import { InfoOfferEntry } from '@app/core/records/notification';
import { FromSideMenu } from './shell.screens';

export interface NotificationsScreens {
  /** The kinds of notices, each with its unread count. */
  'notification-center': { inputs: undefined };

  /** One announcement, and one offer, in full. */
  'announcement-detail': { inputs: { announcementItem: InfoOfferEntry }; result: undefined };
  'notification-details': { inputs: { item: InfoOfferEntry }; result: undefined };

  /** Signs in to the billing portal, and says why when that has refused the user. */
  'invora-login': { inputs: (FromSideMenu & { msg?: string }) | undefined };
  'invora-invalid-signin': { inputs: { displayType: string }; result: undefined };

  /** Leads to the billing portal, in a browser that stays when this page has closed. */
  invora: { inputs: { urlDetails: string }; result: undefined };

  /** Asks to turn push messages on. */
  'notification-permission-drawer': { result: undefined };

  /** What the people of the user's country have to know. */
  'info-alert-drawer': { result: undefined };
}
