import {
  NOTIFICATION_ANNOUNCEMENTS,
  NOTIFICATION_INVORA,
  NOTIFICATION_OFFERS,
  NOTIFICATION_SHIPMENTS,
  PUSH_TYPE_INFO,
  PUSH_TYPE_INVORA,
  PUSH_TYPE_PROMO,
} from '@app/core/constants/notifications';
import { Globals } from '@app/core/globals/globals';

/** In the order in which the centre tries them when no push message says where to begin. */
const VIEWS = [NOTIFICATION_SHIPMENTS, NOTIFICATION_INVORA, NOTIFICATION_ANNOUNCEMENTS, NOTIFICATION_OFFERS] as const;
export type View = (typeof VIEWS)[number];

const PUSHED: Partial<Record<string, View>> = {
  [PUSH_TYPE_INVORA]: NOTIFICATION_INVORA,
  [PUSH_TYPE_INFO]: NOTIFICATION_ANNOUNCEMENTS,
  [PUSH_TYPE_PROMO]: NOTIFICATION_OFFERS,
};

interface Segment {
  value: View;
  label: string;
  count: number;
}

/** The segments that the user's country has, in their order on the screen. */
export function segmentsOf(globals: Globals): Segment[] {
  const unread = globals.notificationSettings();
  const hasShipments = !isBareMetalCtry(globals) && !(globals.isToMeNotificationOff() && globals.isFromMeNotificationOff());
  const all: [isOn: boolean, value: View, label: string, count: number][] = [
    [hasShipments, NOTIFICATION_SHIPMENTS, 'notifycenter_shipments', globals.getShipmentNotificationsUnreadCount()],
    [globals.isInfoNotificationsEnabled(), NOTIFICATION_ANNOUNCEMENTS, 'common_info', unread.infosNotificationsUnreadCount],
    [globals.isInvoraNotificationsEnabled(), NOTIFICATION_INVORA, 'common_invora', unread.invoraNotificationsUnreadCount],
    [globals.isPromoNotificationsEnabled(), NOTIFICATION_OFFERS, 'common_offers', unread.promosNotificationsUnreadCount],
  ];
  return all.filter(([isOn]) => isOn).map(([, value, label, count]) => ({ value, label, count }));
}

/** Where the centre opens. A push message always leads to some list, even to one that has no segment. */
export function firstView(globals: Globals, pushType?: string): View | undefined {
  const isOn = (view?: View) => segmentsOf(globals).some(({ value }) => value === view);
  if (!pushType) return VIEWS.find(isOn);
  if (isOn(PUSHED[pushType])) return PUSHED[pushType];
  return isBareMetalCtry(globals) ? NOTIFICATION_ANNOUNCEMENTS : NOTIFICATION_SHIPMENTS;
}

function isBareMetalCtry(globals: Globals): boolean {
  return globals.generalSettings().bareMetalSettings === 'Y';
}
