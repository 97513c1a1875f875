/*
 * Turns a confirmed shipment into the rounded lines, totals, file lists and drop-off date that a
 * request is filled from. finalParts makes the package lines and the cost lines first and then
 * sums up those finished lines, so that the totals agree with the lines next to them. The settings
 * in the context decide the decimals of weights and the days until drop-off, and the shipment
 * itself those of the item amounts.
 */
import { AttachmentFile } from '@app/core/records/attachment';
import { MRNDetail } from '@app/core/records/declaration';
import { UserAttachment } from '@app/core/records/from-me-shipment';
import { Package, ShipmentPackage } from '@app/core/records/package';
import { ShipmentInvoice, ShipmentItem } from '@app/core/records/shipment-invoice';
import { formatShippingDate } from '@app/core/utils/date-convert';
import dayjs from '@app/core/utils/dayjs';
import { Decimal, decimalText, decimalValue, digitsOfSetting } from '@app/core/utils/decimal-text';
import { chargeTotals, costLines } from './charges';
import { ConfirmedShipment, RequestContext } from './confirmed-shipment';

const USUAL_DAYS_TO_DROP_OFF = 5;

/** The lists and sums of a confirmed shipment, as both the request and the record on the phone hold them. */
export type FinalParts = ReturnType<typeof finalParts>;

export function finalParts(shipment: ConfirmedShipment, context: RequestContext) {
  const { rates, invoice, declarations } = shipment;
  const largestMaxDecimal = digitsOfSetting(context.settings.spLargestPackageNumDec).decimals;
  const packageDetailsFinal = rates.packages.map((line) => packageLine(line, largestMaxDecimal));
  const deliveryOptionDetailsFinal = costLines(shipment);
  return {
    largestMaxDecimal,
    dropOffDate: lastDropOffDay(rates.shippingDate, context.settings.shipmentCreationRefNumValidity),
    // The pictures of an invoice that goes on paper are hidden from the user, and stay on the phone.
    userAttachment: invoice.usingDigitalInvoice ? signaturesAndLogos(invoice) : [],
    uploadInvoicesFinal: uploadedFiles(invoice),
    commodityDetailsFinal: invoice.shipmentItems.map((item) => commodityLine(item, shipment, context)),
    MRNDataFinal: (declarations?.MRNData ?? []).map((line): MRNDetail => ({
      mrnItemNo: String(line.MRNItemNo),
      mrnNumber: line.MRNNo,
      customProcess: line.customProcessType,
      customProcessCd: line.customProcessCode,
    })),
    packageDetailsFinal,
    ...packageTotals(packageDetailsFinal),
    deliveryOptionDetailsFinal,
    ...chargeTotals(deliveryOptionDetailsFinal),
  };
}

/** Until when a service point takes a shipment of this shipping date ("DD/MM/YYYY"), as "YYYY-MM-DD". */
export function lastDropOffDay(shippingDate: string, validDays?: string): string {
  // The date is put in year-month-day order first, since dayjs would not read "28/02/2025" as day
  // first. With the usual 5 days it gives "2025-03-05".
  return dayjs(formatShippingDate(shippingDate)).add(daysToDropOff(validDays), 'day').format('YYYY-MM-DD');
}

export function daysToDropOff(validDays?: string): number {
  // The setting is a text, so "0" counts as given and adds no days; only an empty or missing one
  // gives 5.
  return validDays ? Number(validDays) : USUAL_DAYS_TO_DROP_OFF;
}

function packageLine(line: Partial<Pick<Package, 'box_title_locale' | 'box_image'>> & ShipmentPackage, decimals: number): ShipmentPackage {
  // A line without any name shows its code instead. A count that is missing or cut down to 0
  // becomes 1 piece.
  return {
    packageType: line.box_title_locale || line.packageType || line.packageTyCd || '',
    packageTyCd: line.packageTyCd || '',
    length: decimalText(line.length, decimals),
    width: decimalText(line.width, decimals),
    height: decimalText(line.height, decimals),
    weight: decimalText(line.weight, decimals),
    dimensionWeight: line.dimensionWeight,
    dimensionOthers: line.dimensionOthers,
    // A shipment that is edited has its lines from the stored record.
    boxImage: line.box_image || line.boxImage || '',
    pieces: String(wholeNumber(line.pieces) || 1),
  };
}

/** A line's weight is that of one of its pieces. */
function packageTotals(lines: readonly ShipmentPackage[]) {
  // Number can read these texts because packageLine has already written them as plain decimals; a
  // raw "1,505" would give NaN and spoil the total.
  return {
    totalPackages: lines.length,
    totalPackagePieces: lines.reduce((sum, { pieces }) => sum + Number(pieces), 0),
    totalPackagesWeight: lines.reduce((sum, { pieces, weight }) => sum + Number(pieces) * Number(weight), 0),
  };
}

function commodityLine(item: ShipmentItem, { rates, currencyDecimal }: ConfirmedShipment, context: RequestContext): ShipmentItem {
  const { decimals } = digitsOfSetting(context.settings.lineItemWeightNumDec);
  // The copy comes first so that the members after it win. An unknown country code leaves the
  // item's own originCtryNm in place.
  return {
    ...item,
    qty: String(wholeNumber(item.qty)),
    uomForPrint: rates.shipmentOnline ? item.uomForPrint : '',
    netWeight: decimalText(item.netWeight, decimals),
    grossWeight: decimalText(item.grossWeight, decimals),
    unitAmt: decimalText(item.unitAmt, currencyDecimal),
    totalUnitAmt: decimalText(item.totalUnitAmt, currencyDecimal),
    originCtryNm: context.countryOf(item.orgnCtryCd)?.CtryNm ?? item.originCtryNm,
    obCommCd: item.commCode,
  };
}

function signaturesAndLogos({ uploadedDigitalSignature, uploadedCompanyLogo }: ShipmentInvoice): UserAttachment[] {
  const file = ({ fileDetails: { fileName, attachment, mimeType, documentType = '' } }: AttachmentFile) => ({
    fileName,
    attachment,
    mimeType,
    type: documentType,
  });
  // Only signatures get a name and a title; logos go through file alone.
  return [
    ...uploadedDigitalSignature.map((signed) => ({ ...file(signed), name: signed.fileDetails.name, title: signed.fileDetails.title })),
    ...uploadedCompanyLogo.map(file),
  ];
}

function uploadedFiles({ uploadedInvoices, uploadedAddInvoices }: ShipmentInvoice): AttachmentFile[] {
  // A file without an attachmentId gets an empty text, and other members of the upload are not
  // passed on.
  return [...uploadedInvoices, ...uploadedAddInvoices].map(({ attachmentId = '', fileDetails }) => ({ attachmentId, fileDetails }));
}

/**
 * Cuts off towards zero instead of rounding: 2.9 becomes 2, and 0.5 becomes 0, which packageLine
 * then raises to 1 and commodityLine keeps.
 */
const wholeNumber = (value: Decimal) => Math.trunc(decimalValue(value));
