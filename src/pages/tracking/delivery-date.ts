import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { InputFormat, shipmentEDDPassDate } from '@app/core/utils/date-util';
import { hasStatus, isShipmentClosed, isShipmentDelivered, isShipmentScheduledDelivery } from '@app/services/tracking/shipment-status';

/** When a shipment comes, or came. */
export interface DeliveryDate {
  caption: string;
  /** The day for which it was expected has passed, and nobody knows another. */
  isOverdue: boolean;
  day?: string;
  dayFormat: InputFormat;
  time?: string;
  /** The time is a window in which the courier comes. */
  isWindow: boolean;
  /** The time is when it happened, and no estimate. */
  hasEnded: boolean;
}

type Dated = Partial<Shipment>;

export function deliveryDateOf(shipment: Dated, checkpoints: readonly TrackingCheckpoint[]): DeliveryDate {
  if (hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_DELIVERED) || isShipmentDelivered(shipment))
    return ended('shipmentdetail_delivered', shipment, checkpoints);
  if (hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_RETURNED) || isShipmentClosed(shipment))
    return ended('common_shipmentClosed', shipment, checkpoints);
  return expected(shipment);
}

/** The stored record doesn't always say when it ended, but the last checkpoint does. */
function ended(caption: string, { deliveredDate, deliveredTime }: Dated, [newest]: readonly TrackingCheckpoint[]): DeliveryDate {
  const end = { caption, isOverdue: false, isWindow: false, hasEnded: true };
  if (deliveredDate || !newest) return { ...end, day: deliveredDate, dayFormat: 1, time: deliveredTime };
  return { ...end, day: newest.date, dayFormat: 2, time: newest.time };
}

function expected(shipment: Dated): DeliveryDate {
  const { eddDate, eddTime, eta } = shipment;
  const isScheduled = isShipmentScheduledDelivery(shipment);
  const time = eta || (eddDate && eddTime);
  return {
    caption: isScheduled ? 'common_scheduleddeliveryCase' : 'deliveryservice_estimatedDelivery',
    isOverdue: !isScheduled && !!eddDate && shipmentEDDPassDate(eddDate),
    day: eddDate,
    dayFormat: 1,
    time,
    isWindow: !!eta,
    hasEnded: false,
  };
}
