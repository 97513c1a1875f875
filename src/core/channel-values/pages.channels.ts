import * as Channels from '../constants/channels';

/** Pages, tabs, the notification centre, web pages, chat. */
export interface PagesChannels {
  [Channels.EVENT_SLIDETOHOME]: [];
  [Channels.EVENT_RELOADDASHBOARD]: [onHomeTab?: boolean];
  [Channels.SHIPMENTDETAILS_LOGIN_ALERT]: [];
  [Channels.EVENT_NOTLOGGEDINPOPOVER]: [];
  [Channels.EVENT_ADDRESS_SAVED]: [];
  [Channels.EVENT_LAUNCH_NOTIFICATION_CENTER]: [];
  [Channels.EVENT_REFRESH_NOTIFICATIONCENTER_STATUS]: [];
  [Channels.EVENT_LAUNCH_INAPPREVIEW_PROMPT]: [module: string];
  [Channels.EVENT_LAUNCH_INAPPREVIEW]: [];
  [Channels.EVENT_LAUNCH_IFRAME_BROWSER]: [url: string];
  [Channels.EVENT_EXIT_CHANGEDELIVERY]: [];
  [Channels.CHAT_BUTTON_INITIALIZE]: [];
  /** The password was changed on the way to deleting the account. */
  password_updated: [];
}
