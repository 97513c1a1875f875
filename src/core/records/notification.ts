import { Indicator } from './indicator';
import { NotificationDirection } from './shipment-types';

/** An announcement or an offer. Times are ISO 8601 texts, as in all notifications. */
export interface InfoOfferNotification {
  _id: string;
  /** "I" for an announcement, "P" for an offer. */
  notifyType: string;
  countryCd?: string;
  /** One for each language. */
  notificationDetails: NotificationDetail[];
  url?: string;
  publishDt?: string;
  expiryDt?: string;
  readStatus?: Indicator;
}

/** The same as shown: in one language. */
export interface InfoOfferEntry extends Omit<InfoOfferNotification, '_id'> {
  id: string;
  title: string;
  contents: string;
}

export interface NotificationDetail {
  language: string;
  title: string;
  description: string;
}

export interface ShipmentNotification {
  id: string;
  awbNumber?: string;
  shipmentType: NotificationDirection;
  shipmentStatus?: string;
  actionRequired?: string;
  countryCd?: string;
  createdDt?: string;
  content?: string;
  readStatus?: Indicator;
  /** Where the delivery can be changed. */
  mngDlvryURL?: string;
}

export interface ShipmentNotificationGroup {
  shipmentType: 'TO ME' | 'FROM ME';
  data: ShipmentNotification[];
}

/** A notice of the billing portal. */
export interface InvoraNotification {
  id: string;
  invoiceNo?: string;
  notifyType?: string;
  countryCd?: string;
  createdDt?: string;
  content?: string;
  readStatus?: Indicator;
  url?: string;
}

export interface InvoraNotificationGroup {
  data: InvoraNotification[];
}

/** As the backend sends it. */
export type Received<T extends { id: string }> = Omit<T, 'id'> & { _id: string };

export interface ReceivedShipmentNotification extends Received<ShipmentNotification> {
  /** "P" until the backend is told that the notification has arrived. */
  ackDeliveryStatus?: string;
}
