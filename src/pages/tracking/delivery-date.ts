import * as AppConstants from '../../core/constants/app-constants';
import { Shipment } from '../../core/records/shipment';
import { TrackingCheckpoint } from '../../core/records/tracking-checkpoint';
import { InputFormat, shipmentEDDPassDate } from '../../core/utils/date-util';
import { isShipmentClosed, isShipmentDelivered, isShipmentScheduledDelivery } from '../../services/shipment-status';

/** When a shipment comes, or came. */
export interface DeliveryDate {
  caption: string;
  /** The day for which it was expected has passed, and nobody knows another. */
  isOverdue: boolean;
  day?: string;
  dayFormat: InputFormat;
  time?: string;
  /** The time is that between which the courier comes. */
  isWindow: boolean;
}

type Dated = Partial<Shipment>;

export function deliveryDateOf(shipment: Dated, checkpoints: readonly TrackingCheckpoint[]): DeliveryDate {
  if (isDelivered(shipment)) return whenDelivered(shipment, checkpoints);
  const { eddDate, eddTime, eta } = shipment;
  const caption = captionOf(shipment);
  const isOverdue = caption === 'deliveryservice_estimatedDelivery' && !!eddDate && shipmentEDDPassDate(eddDate);
  return { caption, isOverdue, day: eddDate, dayFormat: 1, time: eta || (eddDate && eddTime), isWindow: !!eta };
}

function isDelivered(shipment: Dated): boolean {
  return shipment.status?.toUpperCase() === AppConstants.CHECK_POINT_STATUS_DELIVERED || isShipmentDelivered(shipment);
}

/** A shipment that isn't stored doesn't say when it was delivered, but its last checkpoint does. */
function whenDelivered({ deliveredDate, deliveredTime }: Dated, [newest]: readonly TrackingCheckpoint[]): DeliveryDate {
  const delivered = { caption: 'shipmentdetail_delivered', isOverdue: false, isWindow: false };
  if (deliveredDate || !newest) return { ...delivered, day: deliveredDate, dayFormat: 1, time: deliveredTime };
  return { ...delivered, day: newest.date, dayFormat: 2, time: newest.time };
}

function captionOf(shipment: Dated): string {
  if (isShipmentScheduledDelivery(shipment)) return 'common_scheduleddeliveryCase';
  return isShipmentClosed(shipment) ? 'common_shipmentClosed' : 'deliveryservice_estimatedDelivery';
}
