import * as AppConstants from '@app/core/constants/app-constants';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';

/** Whether a shipment created in the app is on its way, and so listed as a tracked one. Any text in a field counts, "N" too. */
export function checkHasStatus(shipment: FromMeShipmentCreation): 'Y' | 'N' {
  return shipment.airWayBill && isHandedOver(shipment) ? 'Y' : 'N';
}

function isHandedOver({ type, isSchedulePickup, dropOff, toBePickedUp, pendingPickupBooking }: FromMeShipmentCreation): boolean {
  if (type === AppConstants.SHIPMENTCREATE_TYPE_WALKFLOW) return !dropOff;
  if (type !== AppConstants.SHIPMENTCREATE_TYPE_CLICKFLOW) return false;
  return isSchedulePickup === 'Y' ? !(toBePickedUp && pendingPickupBooking) : isSchedulePickup === 'N' && !dropOff;
}
