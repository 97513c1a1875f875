import { papersOf } from '../documents/shipping-papers.ts';
import { addressBook, keepAddress } from './address-book.ts';
import { partyOf, type CreatedShipment } from './created-shipments.ts';
import { addParcel } from './parcels.ts';
import { bookPickup } from './pickups.ts';
import type { Holder } from './sessions.ts';
import { listedShipments, listShipment } from './shipments.ts';
import { kept, type State } from './state.ts';

/** A request to ship that the carrier accepted. */
export interface Order {
  readonly holder: Holder;
  readonly shipment: CreatedShipment;
  /** Only of a shipment that is paid by card: it is shipped once that is done. */
  readonly payment?: Payment;
}

export interface Payment {
  readonly hostedCheckoutId: string;
  status: 'open' | 'paid' | 'refused' | 'cancelled' | 'shipped';
  /** What the next questions for the labels of a paid shipment are answered with. */
  delays: string[];
}

/** A reference for which no courier can be booked. */
const WITHOUT_COURIER = 'NO COURIER';

/** The oldest first: one for every accepted request, so that a double shows. */
export const orders = kept((): Order[] => []);

export const isOf = ({ holder }: Order, { user, guest }: Holder): boolean =>
  user ? holder.user?._id === user._id : holder.guest?.mobilePhoneNo === guest?.mobilePhoneNo;

/** All that somebody has created, the samples in their list included. */
export function createdBy(state: State, holder: Holder): CreatedShipment[] {
  const ordered = orders(state).filter((order) => isOf(order, holder) && (order.payment?.status ?? 'shipped') === 'shipped');
  const listed = holder.user ? listedShipments(state, holder.user._id) : [];
  return [...ordered.map(({ shipment }) => shipment), ...listed.flatMap(({ created }) => created ?? [])];
}

/** Makes the order a shipment: an online one gets its parcel, its documents and its courier. */
export function ship(state: State, { holder, shipment }: Order): void {
  const userId = holder.user?._id;
  if (userId) keepAddresses(state, userId, shipment);
  if (shipment.type === 'WalkFlow') return listShipment(state, userId, { created: shipment });

  const parcel = addParcel(state, {
    stage: 'announced',
    airWayBill: shipment.shipmentId,
    sender: partyOf(shipment, 'sender'),
    receiver: partyOf(shipment, 'receiver'),
    pieces: Number(shipment.totalPackagePieces),
    eddDate: shipment.eddDate,
    eddTime: shipment.eddTime,
    reference: shipment.additionalReferenceInfo,
  });
  shipment.shipmentAttachments = [...(shipment.shipmentAttachments ?? []), ...papersOf(shipment)];
  if (shipment.isSchedulePickup === 'Y') sendCourier(state, userId ?? '', shipment);
  listShipment(state, userId, { parcel, created: shipment });
}

function sendCourier(state: State, userId: string, shipment: CreatedShipment): void {
  const { shipmentId, schedulePickupData, additionalReferenceInfo } = shipment;
  const isBookable = schedulePickupData && additionalReferenceInfo !== WITHOUT_COURIER;
  Object.assign(shipment, { dropOff: 'N', toBePickedUp: 'Y', pendingPickupBooking: isBookable ? 'N' : 'Y' });
  if (!isBookable) return;
  const booked = bookPickup(state, userId, { ...schedulePickupData, shipmentId });
  const { bookingNo, puDate, readyTime, closeTime } = booked;
  Object.assign(shipment, { bookingNo, puDate, readyTime, closeTime, schedulePickupData: booked });
}

/** The addresses that the sender wanted in the address book. */
function keepAddresses(state: State, userId: string, shipment: CreatedShipment): void {
  for (const side of ['sender', 'receiver'] as const) {
    const field = (name: string) => shipment[side + name] as string | undefined;
    if (field('AddAddress') !== 'Y') continue;
    const { email, mobileNo, ...place } = partyOf(shipment, side);
    keepAddress(state, userId, {
      isMyAddress: 'N',
      isDefault: 'N',
      ...addressBook(state, userId).find(({ _id }) => _id === field('AddID')),
      ...place,
      nickName: field('NickName') || place.name,
      ctryDivCd: field('StateCd'),
      ctryDivNm: field('StNm'),
      addType: field('ResAdd'),
      businessContact: field('BusinessContact'),
      shippingEmail: email,
      phoneNo: mobileNo,
      phoneNoCtryCd: field('MobileIDDCtryCd'),
      ...(field('DefaultAdd') === 'Y' && { [side === 'sender' ? 'isFavouriteFrom' : 'isFavouriteTo']: 'Y' }),
    });
  }
}
