/*
 * Turns a shipment and its invoice into flat lists of label, value and unit for the review to
 * show. Each exported builder reads the records it is given and returns a new list, without
 * keeping state or changing the records. Labels stay translation keys, while money, weights and
 * counts pass through the caller's `Wording` and leave as text. Lines that depend on a condition
 * are spread in by `when`, so the order inside each array literal is the order of the result.
 */
import { SHIPMENTCREATION_DOC_DESC_OVERWRITE_NOT_ALLOWED_ADD_DESC } from '@app/core/constants/shipment-settings';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { AttachmentFile } from '@app/core/records/attachment';
import { FinalData, ReviewData } from '@app/core/records/final-data';
import { RatesData } from '@app/core/records/rates';
import { ShipmentInvoice, ShipmentItem } from '@app/core/records/shipment-invoice';
import { Decimal, decimalValue } from '@app/core/utils/decimal-text';
import { protectionCodesFor } from '@app/shared/shipment/protection';

/** One line of the review: a label key, its value, and the unit that the value is in. An empty value reads "not available". */
export type Fact = readonly [label: string, value: string | null | undefined, unit?: string];

/** How the user reads labels, days and numbers. */
export interface Wording {
  /**
   * Builders call this only for values that are words themselves, such as yes or no. The label of
   * a fact is left as a key.
   */
  text: (key: string) => string;
  day: (date: string) => string;
  money: (value: Decimal) => string;
  itemWeight: (value: Decimal) => string;
  whole: (value: Decimal) => string;
}

/**
 * The facts are built before the call, even when `isShown` is falsy, so their values must cope
 * with missing records. An empty string or `undefined` as the condition leaves the lines out
 * altogether, whereas a shown fact with an empty value still takes a line.
 */
const when = (isShown: unknown, ...facts: Fact[]): Fact[] => (isShown ? facts : []);
const yesOrNo = (isSo: boolean, { text }: Wording) => text(isSo ? 'comm_pref_alert_yes' : 'comm_pref_alert_no');

/** What is in the shipment, who pays, and what it is worth. */
export function shipmentFacts(data: ReviewData, settings: GeneralSettings, wording: Wording): Fact[] {
  const rates = data.ratesDTOData;
  const { declaredValue, declaredCurrency } = rates;
  // Worked out once because it both answers the protection line and decides whether the insured
  // value follows it.
  const isCovered = isProtected(data);
  // A declared value for which `decimalValue` gives zero becomes an empty text, so it reads as not
  // available instead of as an amount of nothing. Payers appear only for an online shipment, and
  // the insured value only for protected goods, never for documents.
  return [
    ...contentsFacts(rates, settings),
    ['walkflow_shipmentRef', rates.shipmentReference],
    ...(rates.shipmentOnline ? payerFacts(rates, wording) : []),
    ['rates_decValue', decimalValue(declaredValue) ? wording.money(declaredValue) : '', declaredCurrency],
    ['walkflow_shipmentProtect', yesOrNo(isCovered, wording)],
    ...when(isCovered && rates.selectedPackageType === 'package', [
      'walkflow_insured_value',
      wording.money(rates.insuredValue),
      declaredCurrency,
    ]),
  ];
}

/**
 * Picks one of three forms. Goods with a purpose show just the purpose, a document with a
 * description shows that description, and whatever is left falls back to the content summary.
 */
function contentsFacts(rates: RatesData, { shipmentCreationDocDescSetting }: GeneralSettings): Fact[] {
  const isGoods = rates.selectedPackageType === 'package';
  if (isGoods && rates.shipmentPurpose) return [['walkflow_purpose', rates.shipmentPurpose]];
  // Goods that get this far have no purpose, so both halves of the condition mean that nothing
  // more specific than the summary is known.
  if (isGoods || !rates.documentDescription) return [['walkflow_shipmentContentSumm', rates.summarizeShipmentContent]];
  // The extra line depends on the setting alone. With the setting on and no added text, it still
  // appears and reads as not available.
  const asksForMore = shipmentCreationDocDescSetting === SHIPMENTCREATION_DOC_DESC_OVERWRITE_NOT_ALLOWED_ADD_DESC;
  return [
    ['walkflow_itemDesc', rates.documentDescription],
    ...when(asksForMore, ['walkflow_additionalDescription', rates.addDocumentDescription]),
  ];
}

function payerFacts(rates: RatesData, { text }: Wording): Fact[] {
  // Account 950000001 of the shipper gives "950000001 (" plus the shipper label and ")". A missing
  // or empty number puts the not-available text in front, and the brackets still tell whose
  // account was meant.
  const account = (number: string | null | undefined, isOthers?: boolean) =>
    `${number || text('common_notAvailableNA')} (${text(isOthers ? 'clickflow_3rdPartyAcc' : 'clickflow_shipperAcc')})`;
  // Another way of paying wins over any account number, and its type is shown as it is stored,
  // without a translation.
  const transport = rates.otherAccountPayment
    ? rates.otherPaymentAccountType
    : account(rates.customerAccNo, rates.isThirdPartyTransportSrv);
  // A receiver who pays wins over an account. The text is made for each online shipment, but the
  // list below uses it only when `dutiable` is 'Y'.
  const duties = rates.isReceiverPaySrv ? text('clickflow_receiver') : account(rates.dutyTaxesAcc, rates.isThirdPartySrv);
  return [
    ['clickflow_howPayLbl', transport],
    ...when(rates.dutiable === 'Y', ['clickflow_dutiesTaxes', duties], ['clickflow_customTerms', rates.termsOfTrade]),
  ];
}

/** Protection that was asked for counts only if the product has it among its services. */
function isProtected({ ratesDTOData: rates, deliveryOptionsData: [product], fromDropOff }: ReviewData): boolean {
  // Goods and documents keep the request in different fields: goods need exactly 'Y', documents
  // any truthy value. The product is taken from the front of `deliveryOptionsData`, so that list
  // must not be empty.
  const isGoods = rates.selectedPackageType === 'package';
  const isAskedFor = isGoods ? rates.isShipmentIns === 'Y' : !!rates.isExtendedLiabilitySrv;
  // A shipment from the drop-off list reads its services from `deliveryOptionDetailsNew`. Others
  // use the add-ons, and turn to that same field only when there are none.
  const services = fromDropOff || !product.addonServices.length ? product.deliveryOptionDetailsNew : product.addonServices;
  // A service without a code counts as an empty one, which keeps `includes` working on text. One
  // matching service is enough.
  return isAskedFor && services.some(({ code = '' }) => protectionCodesFor(isGoods).includes(code));
}

/**
 * Weight and value take their unit and currency from the shipment, since the same ones hold for
 * each item of the invoice.
 */
export function itemFacts(item: ShipmentItem, { UOMValue, ratesDTOData }: FinalData, wording: Wording): Fact[] {
  return [
    ['walkflow_itemDesc', item.description],
    ['walkflow_commCode', item.commCode],
    ['lineitem_quantity', wording.whole(item.qty)],
    ['walkflow_unit', item.units],
    ['common_weightPerItem', wording.itemWeight(item.netWeight), UOMValue],
    ['walkflow_itemValPerItem', wording.money(item.unitAmt), ratesDTOData.declaredCurrency],
    ['walkflow_countryOrigin', item.originCtryNm],
  ];
}

/** What an invoice that the app makes says besides its items. */
export function createdInvoiceFacts(invoice: ShipmentInvoice, { UOMValue, ratesDTOData }: FinalData, wording: Wording): Fact[] {
  // Only the first uploaded file counts. An empty list gives `undefined`, which the conditions
  // below turn into missing lines.
  const signature = invoice.uploadedDigitalSignature.at(0)?.fileDetails;
  const logo = invoice.uploadedCompanyLogo.at(0)?.fileDetails;
  // The content summary needs at least two items; with one, the item's own description does that
  // work. Signature and logo need a digital invoice as well as a file, so files left over from an
  // earlier choice stay hidden.
  return [
    ['walkflow_totUnits', wording.whole(invoice.shipItemTotalUnits)],
    ['schedule_totalWeight', wording.itemWeight(invoice.shipItemTotalNetWeight), UOMValue],
    ['walkflow_totInvoiceVal', wording.money(invoice.totalInvoiceValue), ratesDTOData.declaredCurrency],
    ...when(invoice.shipmentItems.length > 1, ['walkflow_shipmentContentSumm', invoice.sumShipContents]),
    ['walkflow_invoiceNum', invoice.invoiceNo],
    ['walkflow_remarks', invoice.remarks],
    ...when(!ratesDTOData.shipmentDropOff, ['invoice_additionalDoc', yesOrNo(invoice.usingDigitalInvoice, wording)]),
    ...when(
      invoice.usingDigitalInvoice && signature,
      ['clickflow_digitalSignature', signature?.fileName],
      ['clickflow_signerName', signature?.name],
      ['clickflow_signerTitle', signature?.title],
    ),
    ...when(invoice.usingDigitalInvoice && logo, ['clickflow_companyLogo', logo?.fileName]),
  ];
}

/**
 * The summary stands here unconditionally, unlike in `createdInvoiceFacts`, because the items of
 * an own invoice are not listed.
 */
export function ownInvoiceFacts(invoice: ShipmentInvoice, { ratesDTOData }: FinalData, wording: Wording): Fact[] {
  return [
    ['walkflow_shipmentContentSumm', invoice.sumShipContents],
    ['walkflow_invoiceNum', invoice.invoiceNo],
    ['walkflow_totInvoiceVal', wording.money(invoice.totalInvoiceValue), ratesDTOData.declaredCurrency],
  ];
}

/** The files of an own invoice, where they can be sent electronically. */
export function uploadFacts(invoice: ShipmentInvoice, wording: Wording): Fact[] {
  // No matching file gives an empty text, and `when` then drops the line instead of letting it
  // read as not available.
  const invoices = fileNames(invoice.uploadedInvoices, 'INV');
  const others = fileNames(invoice.uploadedAddInvoices, 'CUS');
  return [
    ['invoice_additionalDoc', yesOrNo(invoice.digitalCustInv, wording)],
    ...when(invoices, ['walkflow_invDetail', invoices]),
    ...when(others, ['walkflow_addInvDetail', others]),
  ];
}

/**
 * Returning an empty array inside `flatMap` drops files of another type. Two matches, a.pdf and
 * b.pdf, become one text with a line break between them.
 */
function fileNames(files: readonly AttachmentFile[], type: string): string {
  return files.flatMap(({ fileDetails }) => (fileDetails.documentType === type ? fileDetails.fileName : [])).join('\n');
}
