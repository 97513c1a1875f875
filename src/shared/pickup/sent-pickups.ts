import { Injectable } from '@angular/core';
import { PickupOutcome, SentPickup } from '@app/core/records/pickup-order';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { getToday } from '@app/core/utils/date-now';
import { UnclearList } from '../unclear/unclear-list';

export type Subject = Pick<SchedulePickup, 'shipmentId' | 'accNumber'>;

/** Two bookings for the same shipment or account may be one visit of a courier, even on another day or at another address. */
export const subjectOf = ({ shipmentId, accNumber }: Subject) => shipmentId || accNumber;
/** Of two that ask for the same visit, nobody could tell which one the courier comes for. */
const keyOf = (sent: SentPickup) => [subjectOf(sent), sent.puDate, sent.readyTime, sent.visit].join();
const isSame = (one: SentPickup, other: SentPickup) => keyOf(one) === keyOf(other);
const isOver = ({ puDate, told }: SentPickup) => puDate < getToday() && !!told;

/** Bookings of couriers that got no answer, or whose answer the user hasn't seen. */
@Injectable({ providedIn: 'root' })
export class SentPickups extends UnclearList<SentPickup, PickupOutcome> {
  constructor() {
    super('SENT_PICKUPS', { isSame, isOver }, () => import('./lost-pickups').then((m) => m.LostPickups));
  }

  /** Those for the same shipment or account. */
  async of(pickup: Subject): Promise<SentPickup[]> {
    return (await this.related()).filter((sent) => subjectOf(sent) === subjectOf(pickup));
  }

  /** While another one is booked, whose screen tells what became of these. */
  async holding<T>(pickup: Subject, work: () => Promise<T>): Promise<T> {
    const held = await this.of(pickup);
    for (const sent of held) this.held.add(sent);
    try {
      return await work();
    } finally {
      for (const sent of held) this.held.delete(sent);
    }
  }
}
