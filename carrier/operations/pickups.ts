/*
 * Tells whether a courier can come, and books, lists and deletes pickups. Both kinds of booking
 * run through asInstructed, which checks the time, then books, and only then may lose the reply,
 * so a lost answer still leaves a pickup behind. A waybill goes through refusalOf when the app
 * validates it and again when it books, since things may have changed in between. A booking for a
 * shipment is also written into the record of its creation, where refusalOf looks for it.
 */
import { loseAnswer } from '../faults.ts';
import { isHomeCountry } from '../data/countries.ts';
import { comes, firstDay, isHoliday, SERVICE, timeAt, WINDOW } from '../data/couriers.ts';
import { findPlaces, utcOffset } from '../data/places.ts';
import { decline, deny } from '../refusals.ts';
import { createdShipment, type CreatedShipment } from '../state/created-shipments.ts';
import { faultOf } from '../state/customer-accounts.ts';
import { STAGES } from '../state/parcel-stages.ts';
import { findParcel, type Parcel } from '../state/parcels.ts';
import { bookPickup, deletePickup, isBooked, pickupsOf, type Pickup } from '../state/pickups.ts';
import { TROUBLES } from '../state/sample-numbers.ts';
import { listedShipments } from '../state/shipments.ts';
import type { State } from '../state/state.ts';
import { users } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';

/**
 * The status that goes with each refusal code in the reply. The type below is derived from these
 * keys, so a new code needs its status here before refusalOf can return it.
 */
const REFUSALS = {
  SHP10018: 'invalidWayBillNo',
  SHP10019: 'pickupAlreadyScheduled',
  SHP10022: 'waybillNotAllowedForPickup',
  SHP10023: 'importNotAllowedForPickup',
};
type Refusal = keyof typeof REFUSALS;

type ValidationRequest = OperationRequest<{ userAccno?: string; shipmentId?: string; countryCd: string }>;

/** Whether a courier may come for an account, or for a waybill number. */
const validation = async ({ data, suffer }: ValidationRequest, state: State) => {
  const { userAccno, shipmentId = '' } = data;
  // A userAccno that is present, even as an empty text, selects the account check, and the waybill
  // number is then ignored.
  if (userAccno !== undefined) return accountValidation(userAccno);
  // Awaited before the lookup, so a fault that throws ends the request here.
  if (shipmentId in TROUBLES) await suffer(TROUBLES[shipmentId]);
  const parcel = findParcel(state, shipmentId);
  const refusal = refusalOf(state, parcel, data.countryCd);
  if (!parcel || refusal) return refuseWaybill(refusal);
  return { statusCode: '200', status: 'valid', shipmentDetails: [shipmentOf(state, parcel)] };
};

/**
 * Only fault 10001 is declined, under a code of its own. Other faults travel as `error` in an
 * ordinary reply.
 */
function accountValidation(accNo: string) {
  const error = faultOf(accNo);
  if (error === '10001') return decline('SHP10017', { status: 'invalidAccount' });
  return error ? { error } : { statusCode: '200', status: 'validAccount' };
}

/**
 * The first reason that fits wins, so the order matters: an announced parcel from FR, asked about
 * for BE, gives SHP10023 even when it is already booked. Without a country that test is skipped. A
 * booking counts whether it stands among the pickups or in the creation record.
 */
function refusalOf(state: State, parcel: Parcel | undefined, countryCd?: string): Refusal | undefined {
  if (!parcel) return 'SHP10018';
  if (parcel.stage !== STAGES.announced) return 'SHP10022';
  if (countryCd && parcel.sender.ctryCd !== countryCd) return 'SHP10023';
  return isBooked(state, parcel.airWayBill) || creationOf(state, parcel)?.bookingNo ? 'SHP10019' : undefined;
}

/**
 * The default covers callers that have no parcel and pass undefined.
 */
const refuseWaybill = (refusal: Refusal = 'SHP10018') => decline(refusal, { status: REFUSALS[refusal] });

interface CutoffRequest {
  originCountryCode: string;
  originCity: string;
  originZip: string;
  publishDate: string;
  timezoneOffset?: string;
}

/** When the next courier can come; no times where none does. */
const cutoff = ({ data }: OperationRequest<CutoffRequest>, state: State) => {
  const { originCountryCode: countryCode, originCity: city, originZip: postalCode } = data;
  // The first place that fits city and postcode together is taken. If none does, the postcode
  // alone decides, so a misspelt city still finds its place; without a postcode there is no second
  // try.
  const [place] = [...findPlaces({ countryCode, city, postalCode }), ...(postalCode ? findPlaces({ countryCode, postalCode }) : [])];
  if (!place) return { error: '340005' };
  const service = { orgSrvACd: place.serviceArea, orgFcCd: place.serviceArea, orgFcId: `${place.serviceArea}1` };
  // The place is known but no courier drives, so the service codes are still given, with the asked
  // date and empty times. An unknown place gets an error instead.
  if (!isHomeCountry(place.countryCd) || isHoliday(data.publishDate)) {
    return { ...service, publishDt: data.publishDate, serviceStrtTm: '', serviceEndTm: '', windowCutOffTimes: [] };
  }
  // `||` lets an empty timezoneOffset fall through to the offset of the place, which `??` would
  // not.
  const there = timeAt(data.timezoneOffset || utcOffset(place.serviceArea, state.now()), state.now());
  // The day is worked out from the asked date and the local time, so publishDt can differ from the
  // date that was sent.
  return { ...service, ...SERVICE, publishDt: firstDay(data.publishDate, there), windowCutOffTimes: [WINDOW] };
};

const scheduledPickups = ({ user }: OperationRequest, state: State) => pickupsOf(state, user()._id);

const deleteScheduledPickup = ({ data, user }: OperationRequest<{ _id: string }>, state: State) =>
  deletePickup(state, user()._id, data._id);

/** Whether a courier can still come, by the clock of the place. */
function isPossible(pickup: Pickup, state: State): boolean {
  // Here the offset of the service area goes first and the one sent by the app is only the
  // fallback, the reverse of `cutoff`.
  const offset = utcOffset(pickup['serviceAreaCd'] as string, state.now()) ?? (pickup['timezoneOffset'] as string | undefined);
  return comes(pickup, timeAt(offset, state.now()));
}

/** Books, unless it is too late or the instructions ask for a refusal, and loses the answer where they ask for that. */
async function asInstructed(state: State, pickup: Pickup, suffer: OperationRequest['suffer'], booking: () => object): Promise<object> {
  const instructions = typeof pickup['puInstructions'] === 'string' ? pickup['puInstructions'] : '';
  if (instructions.includes('+full') || !isPossible(pickup, state)) return deny('No courier is free then');
  // Booking comes as a function so that nothing is stored until the checks above have passed. It
  // must run before loseAnswer, or a lost answer would mean a pickup that was never made.
  const reply = booking();
  await loseAnswer(instructions, suffer);
  return reply;
}

const bookForAccount = ({ data, holder, suffer }: OperationRequest<Pickup>, state: State) => {
  // `holder` also admits guests, for whom `user` is undefined. Calling it first refuses everybody
  // else before anything is booked.
  const { user } = holder();
  return asInstructed(state, data, suffer, () => book(state, user?._id, data));
};

type ShipmentPickupRequest = OperationRequest<{ shipmentId: string; schedulePickupData: Pickup }>;

const bookForShipment = (request: ShipmentPickupRequest, state: State) =>
  asInstructed(state, request.data.schedulePickupData, request.suffer, () => bookWaybill(request, state));

/** The list of the sender then shows the shipment as one that waits for the courier. */
const bookWaybill = ({ data, holder }: ShipmentPickupRequest, state: State) => {
  const userId = holder().user?._id;
  const parcel = findParcel(state, data.shipmentId);
  // No country is passed, so the import test that validation makes doesn't apply here.
  const refusal = refusalOf(state, parcel);
  if (!parcel || refusal) return refuseWaybill(refusal);
  // shipmentId stands after the spread, so the number of the parcel that was found replaces any
  // that came with the pickup data.
  const reply = book(state, userId, { ...data.schedulePickupData, shipmentId: parcel.airWayBill });
  const { bookingNo, puDate, readyTime, closeTime } = reply;
  // Changes the creation record in place. A parcel without one has the fields written to a
  // throwaway object, and only the pickup itself is kept.
  Object.assign(creationOf(state, parcel) ?? {}, {
    bookingNo,
    puDate,
    readyTime,
    closeTime,
    isSchedulePickup: 'Y',
    toBePickedUp: 'Y',
    dropOff: 'N',
    pendingPickupBooking: 'N',
    schedulePickupData: { ...data.schedulePickupData, bookingNo, puStatus: 'SCHEDULED' },
  });
  return reply;
};

/**
 * Stores the whole pickup but replies with five fields. A guest's pickup is kept under an empty
 * user id, and a pickup for an account has an empty shipmentId.
 */
function book(state: State, userId = '', pickup: Pickup) {
  const { bookingNo, shipmentId = '', puDate, readyTime, closeTime } = bookPickup(state, userId, pickup);
  return { bookingNo, shipmentId, puDate, readyTime, closeTime };
}

/** What the app sent when it created the shipment, when it did. */
function creationOf(state: State, { airWayBill }: Parcel): CreatedShipment | undefined {
  // Searches the lists of all users, as a parcel doesn't say who created it. bookWaybill writes
  // into the result, so this must return the record itself and not a copy.
  const all = [...users(state).keys()].flatMap((userId) => listedShipments(state, userId));
  return all.find(({ created }) => created?.shipmentId === airWayBill)?.created;
}

function shipmentOf(state: State, parcel: Parcel): CreatedShipment {
  const { airWayBill: shipmentId, sender, receiver } = parcel;
  const known = { type: 'ClickFlow', shipmentId, referenceNo: '', sender, receiver, waiting: 'booking', daysAgo: 0 } as const;
  // For a parcel that no user created through the app, a record is made up from the parcel's own
  // number and parties.
  return creationOf(state, parcel) ?? createdShipment(state, known);
}

/**
 * Names for guests and for users share a handler, because `holder` accepts both.
 */
export const pickupOperations: Operations = {
  'shipments/userScheduledPickups': scheduledPickups,
  'shipments/deleteScheduledPickup': deleteScheduledPickup,
  'shipments/standalonePickupValidation': validation,
  'shipments/postalLocationCutoffV2': cutoff,
  'shipments/schedulePickup': bookForAccount,
  'shipments/schedulePickupForGuestUser': bookForAccount,
  'shipments/schedulePickupV2': bookForShipment,
  'shipments/schedulePickupV2ForUser': bookForShipment,
};
