import type { CreatedShipment } from './created-shipments.ts';
import { STAGES } from './parcel-stages.ts';
import type { ListedShipment } from './listed-shipment.ts';
import { ownLists } from './own-lists.ts';
import { parcelFields, type Parcel } from './parcels.ts';
import { createdSamples, inboundSamples, outboundSamples } from './sample-shipments.ts';
import { newId, type State } from './state.ts';
import { findUser, users } from './users.ts';

export type { ListedShipment };

const lists = ownLists((state, ann) => [
  ...inboundSamples(state, ann, 30),
  ...outboundSamples(state, ann, 18),
  ...createdSamples(state, ann),
]);

export const listedShipments = lists.of;
export const unlistShipment = lists.remove;

/** Puts a shipment on its sender's list, and on that of a receiver who has an account. A guest has none. */
export function listShipment(state: State, senderId: string | undefined, shipment: Pick<ListedShipment, 'parcel' | 'created'>): void {
  if (senderId) lists.add(state, senderId, { _id: newId(), direction: 'O', readStatus: 'N', ...shipment });
  const receiver = shipment.parcel && findUser(state, shipment.parcel.receiver.email);
  if (receiver && shipment.parcel) listInbound(state, receiver._id, shipment.parcel);
}

/** Somebody expects the parcel. */
export function listInbound(state: State, userId: string, parcel: Parcel): void {
  const isListed = listedShipments(state, userId).some((listed) => listed.direction === 'I' && listed.parcel === parcel);
  if (!isListed) lists.add(state, userId, { _id: newId(), direction: 'I', parcel, readStatus: 'N' });
}

/** Gives somebody so many more inbound shipments, for measurements. */
export function addInbound(state: State, userId: string, count: number): void {
  const user = users(state).get(userId);
  if (user) lists.add(state, userId, ...inboundSamples(state, user, count));
}

/** The shipment as the app's list of its direction shows it. */
export function listedFields({ _id, readStatus, parcel, created }: ListedShipment): Record<string, unknown> {
  if (!parcel || (created && parcel.stage === STAGES.announced)) return { ...created, airWayBill: '', _id, readStatus };
  return { ...created, ...parcelFields(parcel), ...(created && handedOver(created, parcel)), _id, readStatus };
}

/** A created shipment that is on its way waits for nothing any more. */
function handedOver({ shipmentCreatedDate }: CreatedShipment, { airWayBill }: Parcel): Partial<CreatedShipment> {
  return { shipmentCreatedDate, shipmentId: airWayBill, dropOff: '', toBePickedUp: '', pendingPickupBooking: '' };
}
