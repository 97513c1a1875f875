import { SCHEDULE_PICKUP_OTHER } from '../constants/app-constants';
import { newSchedulePickup, PickupBooking, SchedulePickup } from '../records/schedule-pickup';

/** The pickup that was booked with the shipment; an empty one when there is none. */
export function setShipmentPickupData(booking: PickupBooking = {}): SchedulePickup {
  return {
    ...newSchedulePickup(booking),
    bookingNo: booking.bookingNo || '',
    phoneNo: booking.mobilePhoneNo || '',
    packageWeight: String(booking.packageWeight || 0),
    puStatus: '',
    isPickUp: !!booking.bookingNo,
    isDropOff: false,
    isShowOthers: booking.puRemarks === SCHEDULE_PICKUP_OTHER,
  };
}
