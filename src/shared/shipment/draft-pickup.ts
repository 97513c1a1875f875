import { RatesData } from '@app/core/records/rates';
import { newSchedulePickup, SchedulePickup } from '@app/core/records/schedule-pickup';
import { decimalValue } from '@app/core/utils/decimal-text';
import { totalPieces, totalWeight } from '@app/shared/packages/package-line';
import { pickupAtSender } from '@app/shared/pickup/pickup-address';

/**
 * The choice between pickup and drop-off, and what of the pickup the user has settled. The rest follows the shipment. What was entered for a
 * courier is still there while a drop-off is chosen.
 */
export interface EnteredPickup {
  record: SchedulePickup;
  isAtSender: boolean;
  hasOwnWeight: boolean;
  hasOwnWindow: boolean;
}

/** What belongs to the courier's visit, wherever it is. */
// prettier-ignore
const VISIT = [
  'isPickUp', 'isDropOff', 'puDate', 'puType', 'readyTime', 'closeTime', 'puCutOffTime', 'facilityCd', 'serviceAreaCd',
  'accNumber', 'dimensionWeight', 'packageWeight', 'puRemarks', 'isShowOthers', 'puInstructions', 'ctryNm',
] as const satisfies (keyof SchedulePickup)[];

// prettier-ignore
const ADDRESS = [
  'name', 'companyNm', 'email', 'phoneNo', 'extension', 'addLn1', 'addLn2', 'addLn3', 'postCd', 'ctyNm', 'suburb', 'ctryDivNm', 'ctryCd',
] as const satisfies (keyof SchedulePickup)[];

/** With the decimals in which packages are weighed, as the pickup step writes it. */
const weightOf = ({ packages, weightDecimalPlace = 2 }: RatesData): string => totalWeight(packages, weightDecimalPlace);

/** The courier also fetches other parcels. */
const isHeavier = ({ packageWeight }: SchedulePickup, shipmentWeight: string): boolean =>
  decimalValue(packageWeight) > decimalValue(shipmentWeight);

export function enteredPickup(record: SchedulePickup, hasOwnWindow: boolean, rates?: RatesData): EnteredPickup {
  const sender = rates && pickupAtSender(rates.fromLocObj);
  return {
    record,
    isAtSender: !!sender && ADDRESS.every((name) => (record[name] ?? '') === (sender[name] ?? '')),
    hasOwnWeight: !!rates && isHeavier(record, weightOf(rates)),
    hasOwnWindow,
  };
}

/** The record for the shipment as it is by now. Of a drop-off, nothing goes out that was entered for a courier. */
export function pickupNow(entered?: EnteredPickup, rates?: RatesData): SchedulePickup | undefined {
  if (entered?.record.isDropOff) return { ...newSchedulePickup(), packageWeight: '0', isPickUp: false, isDropOff: true };
  return courierNow(entered, rates);
}

/** The courier's record for that shipment, whether one is to come or not. None can come in another country than the sender's. */
export function courierNow(entered?: EnteredPickup, rates?: RatesData): SchedulePickup | undefined {
  if (!entered || !rates) return entered?.record;
  const { record, isAtSender, hasOwnWeight } = entered;
  const weight = weightOf(rates);
  const isMoved = isAtSender || record.ctryCd !== rates.fromLocObj.ctryCd;
  const visit = Object.fromEntries(VISIT.map((name) => [name, record[name]]));
  return {
    ...(isMoved ? { ...pickupAtSender(rates.fromLocObj), ...visit } : record),
    noPieces: totalPieces(rates.packages),
    packageWeight: hasOwnWeight && isHeavier(record, weight) ? record.packageWeight : weight,
    totalShipmentWeight: weight,
  };
}
