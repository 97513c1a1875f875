import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';

type State = Pick<Shipment, 'status' | 'checkPoint'>;

const DELIVERED: unknown[] = [
  AppConstants.SHIPMENT_CHECKPOINT_OK,
  AppConstants.SHIPMENT_CHECKPOINT_DD,
  AppConstants.SHIPMENT_CHECKPOINT_TP,
  AppConstants.SHIPMENT_CHECKPOINT_BR,
];
const CLOSED: unknown[] = [
  AppConstants.SHIPMENT_CHECKPOINT_CS,
  AppConstants.SHIPMENT_CHECKPOINT_SS,
  AppConstants.SHIPMENT_CHECKPOINT_RT,
  AppConstants.SHIPMENT_CHECKPOINT_DS,
];
const FINAL_EXCEPTIONS: unknown[] = [AppConstants.EXCEPTION_DS, AppConstants.EXCEPTION_SS, AppConstants.EXCEPTION_CS];
const END_OF_DAY: unknown[] = [AppConstants.SHIPMENT_BY_EOD, AppConstants.SHIPMENT_EOD];

/** Whether a shipment has one of the `CHECK_POINT_STATUS_` names, in any letter case. */
export function hasStatus({ status }: Pick<Shipment, 'status'>, name: string): boolean {
  return status?.toUpperCase() === name;
}

/** The label for a time that isn't one on the clock; any other comes back as it is. */
export function getTimeTranslationKey(time?: string | null): string {
  if (!time) return 'common_notAvailable';
  return END_OF_DAY.includes(time.toLowerCase()) ? 'common_byEOD1' : time;
}

export const isShipmentScheduledDelivery = ({ checkPoint }: State): boolean => checkPoint === AppConstants.SHIPMENT_CHECKPOINT_WC;
export const isShipmentDelivered = ({ checkPoint }: State): boolean => DELIVERED.includes(checkPoint);
export const isShipmentClosed = ({ checkPoint }: State): boolean => CLOSED.includes(checkPoint);

/** Whether the receiver can still change the delivery. */
export function isManageDeliveryEnabled(shipment: State): boolean {
  if (hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_EXCEPTION)) return !FINAL_EXCEPTIONS.includes(shipment.checkPoint);
  return ![AppConstants.CHECK_POINT_STATUS_DELIVERED, AppConstants.CHECK_POINT_STATUS_RETURNED].some((over) => hasStatus(shipment, over));
}

/** "14:30" or "2:30 pm", but neither a window nor "by end of day". */
export const isClockTime = (text: string): boolean => /^\d\d?:\d\d(:\d\d)? ?([ap]m)?$/i.test(text.trim());
