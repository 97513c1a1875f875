import * as AppConstants from '../core/constants/app-constants';
import { Shipment } from '../core/records/shipment';

type Stage = Pick<Shipment, 'status' | 'checkPoint'>;

const STATUS_LABELS: Partial<Record<string, string>> = {
  [AppConstants.CHECK_POINT_STATUS_PICKED_UP]: 'shipmentdetail_modPickedUp',
  [AppConstants.CHECK_POINT_STATUS_IN_TRANSIT]: 'common_intransit',
  [AppConstants.CHECK_POINT_STATUS_OUT_FOR_DELIVERY]: 'shipmentdetail_outForDelivery',
  [AppConstants.CHECK_POINT_STATUS_PARTIAL_DELIVERY]: 'shipmentdetail_partialDelivery',
  [AppConstants.CHECK_POINT_STATUS_DELIVERED]: 'common_delivered',
  [AppConstants.CHECK_POINT_STATUS_EXCEPTION]: 'shipmentdetail_exception',
  [AppConstants.CHECK_POINT_STATUS_READY_FOR_COLLECTION]: 'shipmentdetail_readyForCollection',
  [AppConstants.CHECK_POINT_STATUS_RETURNED]: 'shipmentdetail_returned',
};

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

/** The label of a status in any letter case; an unknown one comes back as it is. */
export function getStatusTranslationKey(status: string): string {
  return STATUS_LABELS[status.toUpperCase()] ?? status;
}

/** The label for a time that isn't one on the clock; any other comes back as it is. */
export function getTimeTranslationKey(time?: string | null): string {
  if (!time) return 'common_notAvailable';
  return END_OF_DAY.includes(time.toLowerCase()) ? 'common_byEOD1' : time;
}

export const isShipmentScheduledDelivery = ({ checkPoint }: Stage): boolean => checkPoint === AppConstants.SHIPMENT_CHECKPOINT_WC;
export const isShipmentDelivered = ({ checkPoint }: Stage): boolean => DELIVERED.includes(checkPoint);
export const isShipmentClosed = ({ checkPoint }: Stage): boolean => CLOSED.includes(checkPoint);

/** Whether the receiver can still change the delivery. */
export function isManageDeliveryEnabled({ status, checkPoint }: Stage): boolean {
  if (status === AppConstants.CHECK_POINT_STATUS_EXCEPTION) return !FINAL_EXCEPTIONS.includes(checkPoint);
  return status !== AppConstants.CHECK_POINT_STATUS_DELIVERED && status !== AppConstants.CHECK_POINT_STATUS_RETURNED;
}
