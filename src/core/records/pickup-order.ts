import { SchedulePickup } from './schedule-pickup';
import { Sent } from './sent';
import { ShipmentCreation } from './shipment-creation';

/** A pickup that is ready to be booked: for an account, or else for one shipment. */
export interface PickupOrder {
  /** Its times are HH:mm. */
  schedulePickup: SchedulePickup;
  hasAccount: boolean;
  shipmentData?: Partial<ShipmentCreation>;
  /** YYYY-MM-DDTHH:mm by the clock of the pickup's place. */
  bookableUntil?: string;
}

/** A booking that was sent, as far as it takes to find it again: no names and no addresses. */
export interface SentPickup extends Partial<Sent> {
  shipmentId: string;
  accNumber: string;
  puDate: string;
  readyTime: string;
  closeTime: string;
  /** Tells whether a pickup is at the same place and of as many pieces, and nothing about these. */
  visit?: string;
  /** The booking numbers that its day had before. */
  known: readonly string[];
  /** The history of a user doesn't have it. */
  isGuests?: boolean;
  /** Its own number, once it is known. */
  bookingNo?: string;
  isRefused?: boolean;
  /** It was refused because its waybill has a courier. */
  isTaken?: boolean;
  /** What the user was told last. */
  told?: PickupOutcome['status'];
}

/** How an attempt to book has ended. */
export type PickupOutcome =
  | { status: 'booked'; bookingNo: string; schedulePickup: SchedulePickup }
  /** "unknown": nobody can tell whether it is booked. "taken": the waybill has a courier by now, but the number can't be had. */
  | {
      status: 'failed' | 'unknown' | 'taken';
      error: string;
      /** Why it was refused, in the backend's words. */
      reason?: string;
    };
