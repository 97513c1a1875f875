/** What happens to a parcel on its way. The last one's code is the parcel's checkpoint. */
export const SCANS = {
  announced: { code: 'SI', text: 'Shipment information received', at: 'sender' },
  pickedUp: { code: 'PU', text: 'Shipment picked up', at: 'sender' },
  departed: { code: 'DP', text: 'Departed from facility', at: 'sender' },
  sorted: { code: 'ST', text: 'Processed at sorting centre', at: 'centre' },
  cleared: { code: 'CL', text: 'Customs clearance completed', at: 'receiver' },
  arrived: { code: 'AV', text: 'Arrived at delivery facility', at: 'receiver' },
  loaded: { code: 'LD', text: 'Out with courier for delivery', at: 'receiver' },
  scheduled: { code: 'WC', text: 'Delivery scheduled', at: 'receiver' },
  dutiesDue: { code: 'DU', text: 'Duties and taxes are due', at: 'receiver' },
  waiting: { code: 'SP', text: 'Ready for collection at the service point', at: 'receiver' },
  addressUnclear: { code: 'AU', text: 'Address incomplete: please complete it', at: 'receiver' },
  partly: { code: 'PT', text: 'Delivered in part: the other pieces follow', at: 'receiver' },
  delivered: { code: 'OK', text: 'Delivered', at: 'receiver' },
  deliveredDamaged: { code: 'DD', text: 'Delivered, damaged', at: 'receiver' },
  passedOn: { code: 'TP', text: 'Delivered by a partner', at: 'receiver' },
  broker: { code: 'BR', text: 'Handed to the customs broker', at: 'receiver' },
  returned: { code: 'RT', text: 'Returned to shipper', at: 'sender' },
  closed: { code: 'CS', text: 'Closed: nobody claimed the shipment', at: 'receiver' },
  stopped: { code: 'SS', text: 'Stopped at the shipper’s request', at: 'centre' },
  disposed: { code: 'DS', text: 'Disposed of as agreed with the shipper', at: 'receiver' },
} as const satisfies Record<string, { code: string; text: string; at: 'sender' | 'receiver' | 'centre' }>;

/**
 * Taken from the keys of the table, so a `way` that names a scan without an entry there doesn't
 * compile.
 */
export type ScanName = keyof typeof SCANS;

/**
 * A template from which `newParcel` and `moveOn` set up a parcel. Parcels point to the entry in
 * `STAGES` itself, so changing a field of a stage at run time would change it for every parcel in
 * that stage.
 */
export interface ParcelStage {
  /**
   * Goes to the app as it is. It can't tell the stages apart: 'IN TRANSIT' stands for `inTransit`,
   * `overdue`, `scheduled` and `dutiesDue`.
   */
  status: string;
  /**
   * The oldest first, and never empty: the first scan gives a new parcel its creation time, and
   * the last one is its checkpoint. `newParcel` would fail on an empty list.
   */
  way: readonly ScanName[];
  /** The day on which it should arrive, from today; a finished one has arrived. */
  due?: number;
  /** When the courier comes. */
  eta?: string;
  /**
   * Lists show null when it is missing. In the table below 'AR' comes with 'DTD' and 'SR' with
   * 'SPC'.
   */
  actionRequired?: 'AR' | 'SR';
  /**
   * 'SPC' also makes `parcelFields` name a service point, such as "Trevik Point Lyon" for a
   * receiver in Lyon.
   */
  actionDesc?: 'DTD' | 'SPC';
  /** Nothing more will happen to it. */
  closed?: boolean;
}

/**
 * The shared beginnings of the ways below, each built on the one before: three, five and six
 * scans. A scan added here therefore lengthens all ways that build on it, and moves their first
 * scan seven hours further back. `delivered` has seven scans, so its first lies 42 hours before
 * its last.
 */
const LEFT: readonly ScanName[] = ['pickedUp', 'departed', 'sorted'];
const THERE: readonly ScanName[] = [...LEFT, 'cleared', 'arrived'];
const AT_DOOR: readonly ScanName[] = [...THERE, 'loaded'];

/** Every state in which the app may meet a parcel. */
export const STAGES = {
  // It has no status yet: the app shows every status that it doesn't know as picked up.
  announced: { status: '', way: ['announced'], due: 4 },
  unknownStatus: { status: 'SHIPMENT INFORMATION RECEIVED', way: ['announced'], due: 4 },
  pickedUp: { status: 'PICKED UP', way: ['pickedUp'], due: 3 },
  inTransit: { status: 'IN TRANSIT', way: LEFT, due: 2 },
  overdue: { status: 'IN TRANSIT', way: LEFT, due: -2 },
  scheduled: { status: 'IN TRANSIT', way: [...THERE, 'scheduled'], due: 1, eta: '14:00 - 16:00' },
  outForDelivery: { status: 'OUT FOR DELIVERY', way: AT_DOOR, due: 0 },
  dutiesDue: { status: 'IN TRANSIT', way: [...LEFT, 'dutiesDue'], due: 2, actionRequired: 'AR', actionDesc: 'DTD' },
  readyForCollection: { status: 'READY FOR COLLECTION', way: [...AT_DOOR, 'waiting'], due: 0, actionRequired: 'SR', actionDesc: 'SPC' },
  exception: { status: 'EXCEPTION', way: [...AT_DOOR, 'addressUnclear'], due: 1 },
  partialDelivery: { status: 'PARTIAL DELIVERY', way: [...AT_DOOR, 'partly'], due: 1 },
  delivered: { status: 'DELIVERED', way: [...AT_DOOR, 'delivered'], closed: true },
  deliveredDamaged: { status: 'DELIVERED', way: [...AT_DOOR, 'deliveredDamaged'], closed: true },
  passedOn: { status: 'DELIVERED', way: [...THERE, 'passedOn'], closed: true },
  broker: { status: 'DELIVERED', way: [...LEFT, 'broker'] },
  returned: { status: 'RETURNED', way: [...AT_DOOR, 'returned'], closed: true },
  closed: { status: 'EXCEPTION', way: [...AT_DOOR, 'closed'], closed: true },
  stopped: { status: 'EXCEPTION', way: [...LEFT, 'stopped'], closed: true },
  disposed: { status: 'EXCEPTION', way: [...AT_DOOR, 'disposed'], closed: true },
  unnamed: { status: '', way: [...AT_DOOR, 'delivered'] },
} as const satisfies Record<string, ParcelStage>;

/**
 * `satisfies` checks the table without widening its keys, so this stays the exact list of stage
 * names and a misspelt one doesn't compile.
 */
export type StageName = keyof typeof STAGES;
