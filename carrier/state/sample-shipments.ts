/*
 * Builds sample rows for a user's shipment lists. The inbound and outbound builders share one
 * routine that walks through the stages by index and registers a parcel for each row; they differ
 * in which side is the user and in how often a row counts as unread. Created shipments come from a
 * fixed table instead, where the flow type decides which number a row carries and whether it has a
 * parcel. Everything varies by index rather than by chance, so the same count gives the same mix
 * of stages, days and pieces.
 */
import { papersOf } from '../documents/shipping-papers.ts';
import { homeOf } from './address-book.ts';
import { createdShipment, type CreatedShipment, type Waiting } from './created-shipments.ts';
import { STAGES, type ParcelStage, type StageName } from './parcel-stages.ts';
import { addParcel, nextWaybill, someParty, type Parcel } from './parcels.ts';
import type { Party } from './parties.ts';
import type { ListedShipment } from './listed-shipment.ts';
import { newId, type State } from './state.ts';
import type { User } from './users.ts';

/**
 * Stages without a truthy `status` are left out, so the generated lists don't show them. The order
 * of the keys in `STAGES` is the order in which samples go through the stages.
 */
const LISTED = (Object.keys(STAGES) as StageName[]).filter((name) => STAGES[name].status);

/** Parcels in every state, due on several days and delivered over several weeks. */
export function inboundSamples(state: State, user: User, count: number): ListedShipment[] {
  return sample(state, count, (index) => ({ sender: someParty(index), receiver: home(state, user) })).map((parcel, index) => ({
    _id: newId(),
    direction: 'I',
    parcel,
    readStatus: index % 3 ? 'Y' : 'N',
  }));
}

/**
 * Mirrors the inbound samples with the user as sender. Every fourth row is unread, starting with
 * the first: 0, 4, 8 and so on.
 */
export function outboundSamples(state: State, user: User, count: number): ListedShipment[] {
  return sample(state, count, (index) => ({ sender: home(state, user), receiver: someParty(index) })).map((parcel, index) => ({
    _id: newId(),
    direction: 'O',
    parcel,
    readStatus: index % 4 ? 'Y' : 'N',
  }));
}

function sample(state: State, count: number, between: (index: number) => { sender: Party; receiver: Party }): Parcel[] {
  return Array.from({ length: count }, (_, index) => {
    // Starts over after the last stage, so a count above the number of listed stages repeats them
    // with other parties, days and pieces.
    const name = LISTED[index % LISTED.length];
    // A closed parcel is spread over four weeks: index 7 gives 35 % 28, so 7 days ago. Only a
    // `due` above zero is shifted, by 0 to 3 days; zero and negative values stay as the stage has
    // them.
    const { due = 0, closed }: ParcelStage = STAGES[name];
    return addParcel(state, {
      ...between(index),
      stage: name,
      daysAgo: closed ? (index * 5) % 28 : 0,
      due: due > 0 ? due + (index % 4) : due,
      pieces: 1 + (index % 3),
      eddTime: index % 2 ? '12:00' : 'By End of Day',
    });
  });
}

/** Shipments that wait for each thing there is to wait for, and two that are on their way. */
export function createdSamples(state: State, user: User): ListedShipment[] {
  const sender = home(state, user);
  // The optional fourth column is the stage of a shipment that is already on its way.
  const rows: [CreatedShipment['type'], Waiting, daysAgo: number, StageName?][] = [
    ['WalkFlow', 'dropOff', 1],
    ['WalkFlow', 'dropOff', 9],
    ['ClickFlow', 'dropOff', 2],
    ['ClickFlow', 'pickup', 0],
    ['ClickFlow', 'booking', 0],
    ['ClickFlow', 'pickup', 4, 'inTransit'],
    ['WalkFlow', 'dropOff', 6, 'delivered'],
  ];
  return rows.map(([type, waiting, daysAgo, stage], index) => {
    const receiver = someParty(index + 2);
    const isWalkIn = type === 'WalkFlow';
    const shipmentId = isWalkIn ? '' : nextWaybill(state);
    // A ClickFlow row gets a parcel at once, under the shipment's own waybill number and as
    // `announced` unless the row names a stage. A WalkFlow row gets one only with a stage.
    const parcel =
      stage || !isWalkIn
        ? addParcel(state, { stage: stage ?? 'announced', sender, receiver, airWayBill: shipmentId || undefined })
        : undefined;
    // Only walk-in rows carry a reference number, counted up by row: the first has 73500101, the
    // seventh 73500107.
    const referenceNo = isWalkIn ? String(73_500_101 + index) : '';
    const created = createdShipment(state, { type, shipmentId, referenceNo, sender, receiver, waiting, daysAgo });
    // The papers are made from the finished record, so this has to follow its creation.
    if (!isWalkIn) created.shipmentAttachments = papersOf(created);
    return { _id: newId(), direction: 'O', parcel, created, readStatus: index % 2 ? 'Y' : 'N' };
  });
}

function home(state: State, { _id, firstNm, lastNm, email, mobilePhoneNo, countryCd }: User): Party {
  // The defaults fill in for an address without these fields; the country then falls back to that
  // of the account.
  const { addLn1 = '', addLn2, postCd = '', ctyNm = '', ctryCd = countryCd } = homeOf(state, _id);
  return { name: `${firstNm} ${lastNm}`, addLn1, addLn2, postCd, ctyNm, ctryCd, email, mobileNo: mobilePhoneNo };
}
