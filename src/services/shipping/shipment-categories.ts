type Status = 'Y' | 'N';

/** The shipments that a price is asked for: online ones, those handed in at a service point, both or none. */
export type RatesCategory = 'ClickFlow' | 'WalkFlow' | 'ALL' | '';

// Where pickup and drop-off cost the same: online shipments, walk-in shipments, call for booking, category.
const SAME_RATES: readonly (readonly [Status, Status, Status, RatesCategory])[] = [
  ['Y', 'Y', 'Y', 'ALL'],
  ['N', 'Y', 'Y', 'WalkFlow'],
  ['Y', 'N', 'Y', 'ClickFlow'],
  ['Y', 'Y', 'N', 'ALL'],
  ['N', 'N', 'Y', 'ClickFlow'],
  ['N', 'Y', 'N', 'WalkFlow'],
  ['Y', 'N', 'N', 'ClickFlow'],
];

// Online shipments, walk-in shipments, category.
const DROP_OFF: readonly (readonly [Status, Status, RatesCategory])[] = [
  ['Y', 'Y', 'ALL'],
  ['Y', 'N', 'ClickFlow'],
  ['N', 'Y', 'WalkFlow'],
  ['N', 'N', ''],
];

// Where they differ: the categories of drop-off, pickup and call for booking, and that of all three.
const FINAL: readonly (readonly [RatesCategory, RatesCategory, RatesCategory, RatesCategory])[] = [
  ['ClickFlow', 'ClickFlow', 'ClickFlow', 'ClickFlow'],
  ['ClickFlow', 'ClickFlow', '', 'ClickFlow'],
  ['ClickFlow', '', 'ClickFlow', 'ClickFlow'],
  ['ClickFlow', '', '', 'ClickFlow'],
  ['WalkFlow', 'ClickFlow', 'ClickFlow', 'ALL'],
  ['WalkFlow', 'ClickFlow', '', 'ALL'],
  ['WalkFlow', '', 'ClickFlow', 'ALL'],
  ['WalkFlow', '', '', 'WalkFlow'],
  ['ALL', 'ClickFlow', 'ClickFlow', 'ALL'],
  ['ALL', 'ClickFlow', '', 'ALL'],
  ['ALL', '', 'ClickFlow', 'ALL'],
  ['ALL', '', '', 'ALL'],
  ['', 'ClickFlow', 'ClickFlow', 'ClickFlow'],
  ['', 'ClickFlow', '', 'ClickFlow'],
  ['', '', 'ClickFlow', 'ClickFlow'],
];

/** The category where pickup and drop-off cost the same; nothing when the country offers no shipments. */
export const getSamePickupRatesY = (...statuses: [click: string, walk: string, callForBooking: string]) => find(SAME_RATES, statuses);

export const getRatesDropOffShipmentCategory = (...statuses: [click: string, walk: string]) => find(DROP_OFF, statuses);

/** The category of a price for which drop-off, pickup and call for booking have one each; nothing when none has. */
export const getFinalShipmentCategoryRates = (
  ...categories: [dropOff: RatesCategory, pickup: RatesCategory, callForBooking: RatesCategory]
) => find(FINAL, categories);

function find(table: readonly (readonly string[])[], keys: readonly string[]): RatesCategory | undefined {
  return table.find((row) => keys.every((key, index) => key === row[index]))?.at(-1) as RatesCategory | undefined;
}
