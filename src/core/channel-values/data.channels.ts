/*
 * Maps channels to the tuple of values that each carries, for ChannelValues to extend together
 * with the other areas. The types alone matter here: nothing runs. An empty tuple also puts a
 * channel into PlainChannel, so giving it a required value takes it out of there.
 */
import * as Channels from '../constants/channels';

/** Data that was synced, unread counts, lists to reload. */
export interface DataChannels {
  [Channels.EVENT_SYNCH_COMPLETE]: [modules: readonly string[]];
  [Channels.EVENT_TRUNCATE_TABLE]: [];
  [Channels.EVENT_CHECK_COUNTRY_UNSUPPORTED]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_SHIPMENT]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_SHIPMENT_LIST]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_INFO]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_INFO_LIST]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_PROMOTIONS]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_PROMOTIONS_LIST]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_INVORA]: [];
  [Channels.EVENT_RELOAD_NOTIFICATION_INVORA_LIST]: [];
  [Channels.EVENT_RELOAD_TOMESHIPMETS]: [];
  [Channels.EVENT_RELOAD_FROMMESHIPMETS]: [];
  [Channels.EVENT_RELOAD_FROMMESHIPMENTCREATION]: [];
  [Channels.EVENT_UPDATE_ICON_BADGE]: [];
  [Channels.EVENT_RELOAD_EXPRESSACCOUNTS]: [];
  [Channels.HOME_REFRESH]: [];
  [Channels.SIDE_MENU_REFRESH]: [];
  [Channels.NOTIFICATION_REFRESH]: [];
  /**
   * The value is required, so this is no PlainChannel; an optional one would still be.
   */
  [Channels.REFRESH_INFO_ALERTS]: [open: boolean];
}
