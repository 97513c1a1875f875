/** Unread counters, and what the user's country sends: "Y" or "N". */
export class NotificationSettings {
  shipmentsFromMeUnreadCount = 0;
  shipmentsFromMeNotificationsUnreadCount = 0;
  shipmentsToMeUnreadCount = 0;
  shipmentsToMeNotificationsUnreadCount = 0;
  shipmentCreationUnreadCount = 0;
  infosNotificationsUnreadCount = 0;
  promosNotificationsUnreadCount = 0;
  invoraNotificationsUnreadCount = 0;

  notifyFromMeShipmentCountryLvl?: string;
  notifyToMeShipmentCountryLvl?: string;
  notifyInfoCountryLvl?: string;
  notifyPromotionCountryLvl?: string;
  notifyInvoraCountryLvl?: string;
  /** Whether the billing portal takes its sign-in data encrypted. */
  invoraEncryption?: string;
}
