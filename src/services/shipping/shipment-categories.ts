import { RATES_SHIPMENTCATEGORY_CLICKFLOW, RATES_SHIPMENTCATEGORY_WALKFLOW } from '@app/core/constants/shipment-flows';
import { ShipmentCategory } from '@app/core/records/shipment-types';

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

/** Which ways of shipping have prices in a country, each "Y" or "N". */
export interface FlowStatuses {
  click: string;
  walk: string;
  callForBooking: string;
}

/** "Y" when a shipment to the country can be paid online. */
export function checkPaymentBlockRestricted(
  blocked: readonly { blockedCtry: string }[],
  restricted: readonly string[],
  countryCd: string,
): Status {
  const refused = [...blocked.map(({ blockedCtry }) => blockedCtry), ...restricted];
  return refused.some((code) => code.toUpperCase() === countryCd.toUpperCase()) ? 'N' : 'Y';
}

/** The category that a quote asks for. A signed-in user with an account number (`isAccountUser`) doesn't pay at a service point. */
export function getQuoteShipmentCategory(
  { click, walk, callForBooking }: FlowStatuses,
  { paymentAllowed, isAccountUser }: { paymentAllowed: Status; isAccountUser: boolean },
): RatesCategory {
  return getSamePickupRatesY(click === 'Y' ? paymentAllowed : click, isAccountUser ? 'N' : walk, callForBooking) ?? 'ALL';
}

/** The category where pickup and drop-off have prices of their own: that of both together. */
export function getShipCategoryDiffRates(
  { click, walk, pickup, dropOff }: Record<'click' | 'walk' | 'pickup' | 'dropOff', string>,
  paymentAllowed: Status,
): RatesCategory {
  const online = click === 'Y' ? paymentAllowed : click;
  const ofDropOff = (dropOff === 'Y' && getRatesDropOffShipmentCategory(online, walk)) || '';
  return getFinalShipmentCategoryRates(ofDropOff, pickup === 'Y' && online === 'Y' ? 'ClickFlow' : '', '') ?? 'ALL';
}

/** The category of the package types that a quote offers. */
export function getQuoteShipmentCategoryPackages({ click, walk, callForBooking }: FlowStatuses): ShipmentCategory | 'ALL' {
  const isOnline = click === 'Y' || callForBooking === 'Y';
  if (isOnline === (walk === 'Y')) return 'ALL';
  return isOnline ? RATES_SHIPMENTCATEGORY_CLICKFLOW : RATES_SHIPMENTCATEGORY_WALKFLOW;
}

function find(table: readonly (readonly string[])[], keys: readonly string[]): RatesCategory | undefined {
  return table.find((row) => keys.every((key, index) => key === row[index]))?.at(-1) as RatesCategory | undefined;
}
