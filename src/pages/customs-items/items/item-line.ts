import { ItemUnit, ShipmentItem } from '@app/core/records/shipment-invoice';
import { UnitOfMeasure } from '@app/core/records/shipment-settings';
import { decimalText } from '@app/core/utils/decimal-text';

/** A line of the invoice while it is edited. Its numbers are texts with a point. */
export interface ItemLine {
  description: string;
  commCode: string;
  qty: string;
  unit: ItemUnit | null;
  netWeight: string;
  unitAmt: string;
  /** What stands in the field. */
  originCtryNm: string;
  /** The country that was picked last; it counts only while the field names it. */
  origin: { name: string; code: string };
  /** Carried along unseen. */
  obCommCd: string;
  hrmnCmdtCd: string;
}

/** What all lines of an invoice have in common. */
export interface ItemTerms {
  currency: string;
  currencyDecimal: number;
  itemUOM: string;
  weightMaxNum: number;
  weightMaxDecimal: number;
}

export function unitsOf(listed: UnitOfMeasure[]): ItemUnit[] {
  return listed
    .filter(({ active }) => active === 'Y')
    .map(({ code, desc, uomForPrint, isDefault }) => ({ unitCode: code, unitName: desc, uomForPrint, unitIsDefault: isDefault }));
}

export const hasOrigin = ({ originCtryNm, origin }: ItemLine): boolean => !!origin.code && originCtryNm.trim() === origin.name;

/** The line for an item; an empty item gives a new line. */
export function lineOf(item: Partial<ShipmentItem>, units: readonly ItemUnit[]): ItemLine {
  const usual = units.find(({ unitIsDefault }) => unitIsDefault === 'Y') ?? null;
  return {
    description: item.description ?? '',
    commCode: item.commCode ?? '',
    qty: item.qty ?? '',
    unit: item.units ? { unitName: item.units, unitCode: item.unitsCd ?? '', uomForPrint: item.uomForPrint ?? '' } : usual,
    netWeight: item.netWeight ?? '',
    unitAmt: item.unitAmt ?? '',
    originCtryNm: item.originCtryNm ?? '',
    origin: { name: item.originCtryNm ?? '', code: item.orgnCtryCd ?? '' },
    obCommCd: item.obCommCd ?? '',
    hrmnCmdtCd: item.hrmnCmdtCd ?? '',
  };
}

export function itemsOf(lines: readonly ItemLine[], { currency, currencyDecimal, itemUOM }: ItemTerms): ShipmentItem[] {
  return lines.map((line, index) => ({
    itemNo: index + 1,
    description: line.description,
    commCode: line.commCode,
    obCommCd: line.obCommCd,
    hrmnCmdtCd: line.hrmnCmdtCd,
    qty: line.qty,
    units: line.unit?.unitName,
    unitsCd: line.unit?.unitCode,
    uomForPrint: line.unit?.uomForPrint,
    itemUOM,
    netWeight: line.netWeight,
    grossWeight: line.netWeight,
    unitAmt: line.unitAmt,
    totalUnitAmt: decimalText(Number(line.qty) * Number(line.unitAmt), currencyDecimal),
    currency,
    originCtryNm: line.origin.name,
    orgnCtryCd: line.origin.code,
  }));
}
