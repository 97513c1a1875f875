import { SchedulePickup } from './schedule-pickup';
import { ShipmentCreation } from './shipment-creation';

/** A pickup that is ready to be booked: for an account, or else for one shipment. */
export interface PickupOrder {
  /** Its times are HH:mm. */
  schedulePickup: SchedulePickup;
  hasAccount: boolean;
  shipmentData?: Partial<ShipmentCreation>;
}

/** How an attempt to book has ended. */
export type PickupOutcome =
  | { status: 'booked'; bookingNo: string; schedulePickup: SchedulePickup }
  /** "unknown": no answer came, so it may be booked. "taken": the waybill has a courier by now, but the number can't be had. */
  | { status: 'failed' | 'unknown' | 'taken'; error: string };
