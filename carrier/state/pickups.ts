import dayjs from 'dayjs';
import { homeOf } from './address-book.ts';
import { accountsOf } from './customer-accounts.ts';
import { ownLists } from './own-lists.ts';
import { kept, newId, type State } from './state.ts';
import type { User } from './users.ts';

/** A courier's visit, in the words of who booked it. */
export interface Pickup {
  /** YYYY-MM-DD */
  puDate: string;
  readyTime: string;
  closeTime: string;
  /** The waybill number, when it was booked for one shipment. */
  shipmentId?: string;
  [field: string]: unknown;
}

export interface BookedPickup extends Pickup {
  _id: string;
  bookingNo: string;
  puStatus: string;
}

const FIRST_BOOKING = 480_117;
/** More than a page of the app's history. */
const SAMPLES = 56;

const numbers = kept(() => ({ last: FIRST_BOOKING }));

const pickups = ownLists(samplesOf);

export const deletePickup = pickups.remove;

/** All pickups of a user as they stand now. */
export function pickupsOf(state: State, userId: string): BookedPickup[] {
  const now = dayjs(state.now()).format('YYYY-MM-DD HH:mm');
  return pickups
    .of(state, userId)
    .map((pickup) => (pickup.puStatus === 'SCHEDULED' ? { ...pickup, puStatus: statusAt(now, pickup) } : pickup));
}

function statusAt(now: string, { puDate, readyTime }: Pickup): string {
  if (`${puDate} ${readyTime}` > now) return 'SCHEDULED';
  return now.startsWith(puDate) ? 'IN PROGRESS' : 'COMPLETED';
}

export const isBooked = (state: State, waybill: string): boolean =>
  [...pickups.all(state).values()].flat().some(({ shipmentId }) => shipmentId === waybill);

/** A browser repeats a request by itself when its connection drops. The same transaction is booked once. */
export function bookPickup(state: State, userId: string, pickup: Pickup): BookedPickup {
  const isRepeated = (earlier: Pickup) => !!pickup['transactionID'] && earlier['transactionID'] === pickup['transactionID'];
  const earlier = [...pickups.all(state).values()].flat().find(isRepeated);
  if (earlier) return earlier;
  const booked = newPickup(state, pickup);
  pickups.add(state, userId, booked);
  return booked;
}

const newPickup = (state: State, pickup: Pickup, puStatus = 'SCHEDULED'): BookedPickup => ({
  ...pickup,
  _id: newId(),
  bookingNo: `TVK${(numbers(state).last += 7)}`,
  puStatus,
});

/** One a day from the day after tomorrow back; now and then one was called off or failed. */
function samplesOf(state: State, { _id, firstNm, lastNm, email, mobilePhoneNo }: User): BookedPickup[] {
  const { addLn1, postCd, ctyNm, ctryCd } = homeOf(state, _id);
  const accounts = accountsOf(state, _id);
  return Array.from({ length: SAMPLES }, (_, index) => {
    const day = dayjs(state.now()).add(2 - index, 'day');
    const pickup = {
      puDate: day.format('YYYY-MM-DD'),
      readyTime: index % 2 ? '10:00:00' : '13:30:00',
      closeTime: '17:30:00',
      accNumber: accounts[index % 3 ? 0 : 1].accNo,
      puRemarks: ['Reception', 'Back door', 'Ring twice'][index % 3],
      name: `${firstNm} ${lastNm}`,
      email,
      mobilePhoneNo,
      addLn1,
      postCd,
      ctyNm,
      ctryCd,
      noPieces: String(1 + (index % 4)),
      packageWeight: '2.5',
      dimensionWeight: 'KG',
    };
    return newPickup(state, pickup, { 5: 'CANCELLED', 8: 'EXCEPTION' }[index % 9]);
  });
}
