/*
 * Builds three lists on each request: news, the latest event of each shipment, and invoices. All
 * of them pass through unlessDeleted, which drops what the user deleted and adds the read status.
 * Only the marks are stored, by user and notification id, so an id must come out the same on every
 * request or its mark is lost.
 */
import dayjs from 'dayjs';
import { NEWS } from '../data/news.ts';
import { billsOf } from '../state/bills.ts';
import { isMarked, mark } from '../state/notification-marks.ts';
import { SCANS } from '../state/parcel-stages.ts';
import { listedShipments } from '../state/shipments.ts';
import type { State } from '../state/state.ts';
import { accountOf } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';
import { deliveryLink } from './tracking.ts';

const DAYS_OF_SHIPMENTS = 3;

const infoAndOffers = ({ data, user, origin }: OperationRequest<{ countryCd: string }>, state: State) => {
  const now = dayjs(state.now());
  // Times count back and forth from the state's clock, so an item with hoursAgo 5 is five hours
  // old whenever it is asked for. The id holds the country, so a mark made under one country
  // doesn't count under another.
  const news = NEWS.map(({ id, notifyType, hoursAgo, daysLeft, path, texts }) => ({
    _id: `${id}-${data.countryCd}`,
    countryCd: data.countryCd,
    notifyType,
    notificationDetails: Object.entries(texts).map(([language, [title, description]]) => ({ language, title, description })),
    url: path ? origin + path : '',
    publishDt: now.subtract(hoursAgo, 'hour').toISOString(),
    expiryDt: now.add(daysLeft, 'day').toISOString(),
  }));
  return unlessDeleted(state, user()._id, news);
};

/** The last thing that happened to each of the user's shipments in these days. */
const shipmentNotifications = ({ user, origin }: OperationRequest, state: State) => {
  const { _id: userId, countryCd } = accountOf(state, user());
  const since = dayjs(state.now()).subtract(DAYS_OF_SHIPMENTS, 'day');
  const notifications = listedShipments(state, userId).flatMap(({ _id, direction, parcel }) => {
    const scan = parcel?.scans.at(-1);
    // An empty list makes flatMap skip the shipment: one without a parcel, without scans, or with
    // its last scan before the limit. A scan exactly three days old still counts.
    if (!parcel || !scan || scan.time.isBefore(since)) return [];
    const { airWayBill, sender, receiver, stage } = parcel;
    const { code, text } = SCANS[scan.name];
    return {
      _id: `${_id}-${code}`,
      awbNumber: airWayBill,
      shipmentType: direction,
      shipmentStatus: stage.status,
      actionRequired: stage.actionRequired ?? '',
      countryCd,
      createdDt: scan.time.toISOString(),
      content: `${text}. ${direction === 'I' ? `From ${sender.name}` : `To ${receiver.name}`}, waybill ${airWayBill}`,
      mngDlvryURL: direction === 'I' && !stage.closed ? deliveryLink(origin, parcel) : '',
    };
  });
  // "D" once the app has acknowledged this notification, "P" until then. As the id ends in the
  // scan's code, a scan with another code makes a new notification that is unread and
  // unacknowledged, even if the one before was deleted.
  return unlessDeleted(state, userId, notifications).map((notification) => ({
    ...notification,
    ackDeliveryStatus: isMarked(state, userId, notification._id, 'arrived') ? 'D' : 'P',
  }));
};

/**
 * The country comes from the request here, whereas shipmentNotifications takes it from the
 * account. The invoice number serves as the id for the marks.
 */
const invoraNotifications = ({ data, user, origin }: OperationRequest<{ countryCd: string }>, state: State) => {
  const account = accountOf(state, user());
  const notices = billsOf(state, account).map(({ invoiceNo, amount, createdDt }) => ({
    _id: invoiceNo,
    invoiceNo,
    notifyType: 'B',
    countryCd: data.countryCd,
    createdDt,
    content: `Your invoice ${invoiceNo} for ${amount} is ready.`,
    url: `${origin}/pages/billing-portal/${invoiceNo}`,
  }));
  return unlessDeleted(state, account._id, notices);
};

/**
 * Works on copies, and the type parameter keeps each list's own fields in the result.
 */
function unlessDeleted<T extends { _id: string }>(state: State, userId: string, notifications: T[]) {
  return notifications
    .filter(({ _id }) => !isMarked(state, userId, _id, 'deleted'))
    .map((notification) => ({ ...notification, readStatus: isMarked(state, userId, notification._id, 'read') ? 'Y' : 'N' }));
}

/**
 * Makes a handler for one kind of mark. The kind's type is taken from the fourth parameter of
 * `mark`, so a kind that `mark` doesn't know fails to compile. The id isn't compared with the
 * lists.
 */
const marking =
  (as: Parameters<typeof mark>[3]) =>
  ({ data, user }: OperationRequest<{ _id: string }>, state: State) =>
    mark(state, user()._id, data._id, as);

export const notificationOperations: Operations = {
  'notifications/infoAndOffers': infoAndOffers,
  'notifications/shipmentNotifications': shipmentNotifications,
  'notifications/invoraNotifications': invoraNotifications,
  'notifications/markAsRead': marking('read'),
  'notifications/markAsDelete': marking('deleted'),
  'notifications/ackNotificationDelivery': marking('arrived'),
};
