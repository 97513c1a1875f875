/*
 * Keeps the parcels by waybill number and flattens them for the lists of shipments. A new parcel
 * gets its whole history at once, counted back from its last scan, while `moveOn` later adds one
 * scan at a time to the same object, so whoever holds the parcel sees the change. Times come from
 * the clock of the state, not from that of the machine.
 */
import dayjs, { type Dayjs } from 'dayjs';
import { SCANS, STAGES, type ParcelStage, type ScanName, type StageName } from './parcel-stages.ts';
import { addressFields, PARTIES, type Party } from './parties.ts';
import { SAMPLES } from './sample-numbers.ts';
import { kept, type State } from './state.ts';

export interface Parcel {
  readonly airWayBill: string;
  readonly pieces: readonly string[];
  readonly sender: Party;
  readonly receiver: Party;
  readonly reference: string;
  readonly eddTime: string;
  /**
   * The time of the first scan, not the moment at which the object was made.
   */
  readonly createdOn: Dayjs;
  stage: ParcelStage;
  dueOn: Dayjs;
  /** The oldest first. */
  scans: readonly { name: ScanName; time: Dayjs }[];
}

/**
 * What is left out gets a default: one piece, 'By End of Day', and a reference made from the
 * waybill, such as "Order 26042" for 4810026042.
 */
export interface NewParcel {
  stage: StageName;
  sender: Party;
  receiver: Party;
  /** A fresh one when nothing is given. */
  airWayBill?: string;
  /** How long ago the last scan was. */
  daysAgo?: number;
  /** In how many days it should arrive, when that isn't the stage's usual. */
  due?: number;
  pieces?: number;
  /** YYYY-MM-DD, when the day is promised. */
  eddDate?: string;
  eddTime?: string;
  reference?: string;
}

const HOURS_BETWEEN_SCANS = 7;
/**
 * Ten digits, as `findParcel` expects in the id of a piece. The counter is raised before use, so
 * the first fresh number is 4810026042.
 */
const FIRST_WAYBILL = 4_810_026_005;

const waybills = kept(() => ({ last: FIRST_WAYBILL }));

/** By waybill number. Everybody can track the samples. */
export const parcels = kept((state) => {
  // Sender and receiver are four places apart in a list of eleven, so they always differ: index 8
  // ships from the ninth party to the second. The pieces run 1, 2, 3, 1 and so on.
  const samples = Object.entries(SAMPLES).map(([airWayBill, stage], index) =>
    newParcel(state, { airWayBill, stage, sender: someParty(index), receiver: someParty(index + 4), pieces: 1 + (index % 3) }),
  );
  return new Map(samples.map((parcel) => [parcel.airWayBill, parcel]));
});

export function nextWaybill(state: State): string {
  return String((waybills(state).last += 37));
}

export function addParcel(state: State, parcel: NewParcel): Parcel {
  const added = newParcel(state, parcel);
  // A parcel that already has this number is replaced.
  parcels(state).set(added.airWayBill, added);
  return added;
}

/**
 * Numbered from 01: two pieces of 4810026042 are JTVK481002604201 and JTVK481002604202.
 */
export const pieceIds = (airWayBill: string, count: number): string[] =>
  Array.from({ length: count }, (_, index) => `JTVK${airWayBill}${String(index + 1).padStart(2, '0')}`);

/** The parcel with this waybill number, or with this id of one of its pieces. */
export function findParcel(state: State, number: string): Parcel | undefined {
  // Text that isn't the id of a piece is looked up unchanged, as a waybill number.
  return parcels(state).get(/^JTVK(\d{10})\d\d$/.exec(number)?.[1] ?? number);
}

/** Something has happened to the parcel; it is due in so many days. */
export function moveOn(state: State, parcel: Parcel, name: StageName, due?: number): void {
  const now = dayjs(state.now());
  // Must come first: the scan and the due day below are read from the new stage.
  parcel.stage = STAGES[name];
  // Only the last scan of the new stage is added. A parcel that goes from `announced` straight to
  // `delivered` has the codes SI and OK, and no pickup date.
  parcel.scans = [...parcel.scans, { name: lastOf(parcel.stage.way), time: now }];
  // A given 0 counts and means today; a stage without a usual day also ends up at today.
  parcel.dueOn = now.add(due ?? parcel.stage.due ?? 0, 'day');
}

export const someParty = (index: number): Party => PARTIES[index % PARTIES.length];

/** What both lists of shipments tell about a parcel. */
export function parcelFields(parcel: Parcel): Record<string, string | null> {
  const { stage, scans, dueOn, createdOn, sender, receiver } = parcel;
  const pickedUp = scans.find(({ name }) => name === 'pickedUp');
  const last = lastOf(scans);
  // Finished means that the stage has no due day, which is not the same as `closed`: `broker` gets
  // a delivery date although its `isNCCheckpoint` is 'N'.
  const isFinished = stage.due === undefined;
  return {
    airWayBill: parcel.airWayBill,
    ...addressFields('sender', sender),
    ...addressFields('receiver', receiver),
    receiverServicePointName: stage.actionDesc === 'SPC' ? `Trevik Point ${receiver.ctyNm}` : '',
    senderReference: parcel.reference,
    orgSrvCd: serviceArea(sender),
    destSrvCd: serviceArea(receiver),
    status: stage.status,
    details: SCANS[last.name].text,
    checkPoint: SCANS[last.name].code,
    isNCCheckpoint: stage.closed ? 'Y' : 'N',
    actionRequired: stage.actionRequired ?? null,
    actionDesc: stage.actionDesc ?? null,
    shipmentCreatedDate: day(createdOn),
    pickupDate: pickedUp ? day(pickedUp.time) : '',
    pickupTime: pickedUp?.time.format('HH:mm') ?? '',
    earliestCheckPoint: SCANS[scans[0].name].code,
    earliestCheckPointDate: day(scans[0].time),
    earliestCheckPointTime: scans[0].time.format('h:mm a'),
    eddDate: day(dueOn),
    eddTime: parcel.eddTime,
    eta: stage.eta ?? '',
    deliveredDate: isFinished ? day(last.time) : '',
    deliveredTime: isFinished ? last.time.format('HH:mm') : '',
    popInd: stage.status === 'DELIVERED' ? 'Y' : 'N',
  };
}

function newParcel(state: State, given: NewParcel): Parcel {
  // The counter moves only when no waybill number is given, since the default is worked out only
  // then.
  const { sender, receiver, daysAgo = 0, pieces = 1, eddTime = 'By End of Day', airWayBill = nextWaybill(state) } = given;
  const stage: ParcelStage = STAGES[given.stage];
  // Even with `daysAgo` 0 the last scan is two hours old.
  const last = dayjs(state.now()).subtract(daysAgo, 'day').subtract(2, 'hour');
  // With the clock at 12:00, `inTransit` was sorted at 10:00, departed at 03:00 and was picked up
  // at 20:00 the day before.
  const scans = stage.way.map((name, index) => ({
    name,
    time: last.subtract((stage.way.length - 1 - index) * HOURS_BETWEEN_SCANS, 'hour'),
  }));
  // The day due adds the two hours again, so it counts from `daysAgo` days before now: 3 days ago
  // with `due` 2 was yesterday. A promised `eddDate` overrides this.
  return {
    airWayBill,
    pieces: pieceIds(airWayBill, pieces),
    sender,
    receiver,
    reference: given.reference ?? `Order ${airWayBill.slice(-5)}`,
    eddTime,
    createdOn: scans[0].time,
    stage,
    scans,
    dueOn: given.eddDate ? dayjs(given.eddDate) : last.add(2, 'hour').add(given.due ?? stage.due ?? 0, 'day'),
  };
}

/**
 * The list must not be empty: the result would be undefined, which the type doesn't show.
 */
const lastOf = <T>(list: readonly T[]): T => list[list.length - 1];
const day = (time: Dayjs): string => time.format('YYYY-MM-DD');
const serviceArea = ({ ctyNm }: Party): string => ctyNm.slice(0, 3).toUpperCase();
