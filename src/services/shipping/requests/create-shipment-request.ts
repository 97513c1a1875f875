/*
 * Builds the body of a shipment request as one flat record out of the confirmed shipment, its
 * calculated parts and the context. createShipmentRequest spreads groups of fields, some made here
 * and some by the modules for the parties, the invoice and the payment; plain members go through
 * taken with a table of keys. Lists and sums arrive ready from finalParts, which has to run first
 * with the same shipment and context. The time is read from the context and not from the clock.
 */
import { LOKRA_DISTANCE_UNIT_KILOMETERS, LOKRA_DISTANCE_UNIT_MILES, PELMO_DISTANCE_UNIT_MILES } from '@app/core/constants/units';
import { Country } from '@app/core/records/country';
import { toIndicator } from '@app/core/records/indicator';
import { RateOption, RatesData } from '@app/core/records/rates';
import * as Dates from '@app/core/utils/date-convert';
import { decimalText } from '@app/core/utils/decimal-text';
import { rv9ServiceCharges } from './charges';
import { ConfirmedShipment, flowOf, RequestContext } from './confirmed-shipment';
import { sameNames, Sources, taken } from './fields';
import { FinalParts } from './final-parts';
import { invoiceFields } from './invoice-fields';
import { partyFields } from './party-fields';
import { paymentFields } from './payment-fields';

/**
 * The body of every call that creates or updates a shipment. The backend tells four kinds of nothing apart: an empty text,
 * `null`, an empty record and a key that isn't there.
 */
export type CreateShipmentRequest = Readonly<Record<string, unknown>>;

/**
 * The key of the request stands on the left, the member of the rates on the right. taken writes an
 * empty text for a member that is missing, null, 0 or false, so these keys are in the body
 * whatever the rates hold, and a member whose 0 or false has a meaning can't be listed here.
 */
const FROM_RATES: Sources<RatesData> = {
  // prettier-ignore
  ...sameNames<RatesData>(
    'bkgDtm', 'rdTm', 'timezoneOffset', 'shipmentAccountType', 'documentDescription', 'addDocumentDescription', 'invoiceCategory',
    'reaForTrCd', 'reaForTrDsc', 'trdTranscType', 'termsOfTrade', 'termsOfTradeCd', 'indemnityLetterPrinting', 'vatTaxIDChecked',
  ),
  additionalReferenceInfo: 'shipmentReference',
  declaredValueCurrency: 'declaredCurrency',
  packageCategory: 'selectedPackageType',
  purpose: 'shipmentPurpose',
  senderCurrency: 'currencyCode',
};

/**
 * Amounts and indicators of the product are left to productFields, because they need decimals or a
 * "Y" or "N" instead of a plain copy.
 */
const FROM_PRODUCT: Sources<RateOption> = {
  // prettier-ignore
  ...sameNames<RateOption>(
    'productCode', 'productLocalCode', 'eddDate', 'eddTime', 'quotedDlvdtm', 'quotedDlvdtmOffSet', 'quotedDlvdtmTycd',
    'senderSrvaCd', 'senderFcCd', 'senderFcId', 'receiverSrvaCd', 'receiverFcCd', 'receiverFcId',
  ),
  productName: 'name',
  productCurrency: 'currency',
  productLatestBooktime: 'latestBooking',
};

export function createShipmentRequest(shipment: ConfirmedShipment, parts: FinalParts, context: RequestContext): CreateShipmentRequest {
  // A later spread overwrites the same key of an earlier one without any warning, so a new field
  // belongs in one group only.
  return {
    type: flowOf(shipment.rates),
    referenceNo: shipment.invoice.referenceNumber || '',
    ...taken(shipment.rates, FROM_RATES),
    ...partyFields(shipment, context),
    ...packageFields(shipment, parts),
    ...productFields(shipment, parts),
    ...customsFields(shipment, parts),
    ...invoiceFields(shipment, parts),
    ...paymentFields(shipment, context),
    ...handOverFields(shipment, parts),
    ...userFields(context),
    distanceUOM: distanceUnit(context.countryOf(shipment.rates.fromLocObj.ctryCd)),
  };
}

function packageFields({ rates, product }: ConfirmedShipment, parts: FinalParts) {
  // The sum of the weights can carry floating-point noise, which decimalText rounds away: 2 × 1.51
  // + 2.00 goes out as "5.02". chargeableWeight has 3 decimals whatever the setting says. The
  // rates must have a dimensionWeight, or toUpperCase throws.
  return {
    packageDetails: parts.packageDetailsFinal,
    totalPackages: String(parts.totalPackages),
    totalPackagePieces: String(parts.totalPackagePieces),
    totalShipmentWeight: decimalText(parts.totalPackagesWeight, parts.largestMaxDecimal),
    volumetricWeight: decimalText(product.volumetricWeight, parts.largestMaxDecimal),
    chargeableWeight: decimalText(product.chargeableWeight, 3),
    totalDimensionalWeight: rates.dimensionWeight.toUpperCase(),
    weightUOM: rates.dimensionWeight.toLowerCase(),
  };
}

function productFields(shipment: ConfirmedShipment, parts: FinalParts) {
  const { product, ratesCurrencyDecimal } = shipment;
  // The amounts take the decimals of the product's currency, not those of the declared value.
  // rv9ServiceCharges gets the finished cost lines, so the services and the price details rest on
  // the same list.
  return {
    ...taken(product, FROM_PRODUCT),
    productPrice: decimalText(product.amount, ratesCurrencyDecimal),
    // The backend gets "2" for a currency without decimals too.
    productPriceDecimal: String(ratesCurrencyDecimal || 2),
    productPriceDetails: parts.deliveryOptionDetailsFinal,
    baseCharges: decimalText(parts.totalBaseCharges, ratesCurrencyDecimal),
    fuelCharges: decimalText(parts.totalFuelCharges, ratesCurrencyDecimal),
    othercharges: decimalText(parts.totalOtherCharges, ratesCurrencyDecimal),
    shipmentSpecialServicesCharges: '0',
    totalProductTax: '',
    rv9ServiceCharges: rv9ServiceCharges(shipment, parts.deliveryOptionDetailsFinal),
    isPLT: toIndicator(product.isPLT),
    hideTariff: toIndicator(product.hideTariff),
    hidePickup: toIndicator(product.hidePickup),
    hideTransittime: toIndicator(product.hideTransittime),
    isRatesV7: 'Y',
  };
}

/**
 * The domestic, export and import flags count only with isMXWalkFlow; otherwise they go out as "N"
 * even if the rates say "Y". In the same way purposeForPrint is sent only for an online shipment.
 */
function customsFields({ rates, declarations, currencyDecimal, isMXWalkFlow }: ConfirmedShipment, parts: FinalParts) {
  // Empty means that the declaration was not offered, and then a tick is ignored. Without any
  // declarations all four answers are empty.
  const answer = (isOffered?: boolean, isTicked?: boolean) => (isOffered ? toIndicator(isTicked) : '');
  return {
    dutiable: rates.dutiable || 'N',
    declaredValue: decimalText(rates.declaredValue, currencyDecimal),
    isShipmentIns: rates.isShipmentIns || 'N',
    insuredValue: decimalText(rates.insuredValue, currencyDecimal),
    isExtendedLiabilitySrv: toIndicator(rates.isExtendedLiabilitySrv),
    purposeForPrint: (rates.shipmentOnline && rates.purposeForPrint) || '',
    invoiceAdditionalCharges: [],
    eur1Declaration: answer(declarations?.isEUR1, declarations?.checkEUR1),
    citiesDeclaration: answer(declarations?.isCITIES, declarations?.checkCITIES),
    naftaDeclaration: answer(declarations?.isNAFTA, declarations?.checkNAFTA),
    isCertificateOfOrigin: answer(declarations?.isCertOrigin, declarations?.checkCertOrigin),
    mrnDetails: parts.MRNDataFinal,
    isShipmentDomestic: toIndicator(isMXWalkFlow && rates.isShipmentDomestic),
    isShipmentExport: toIndicator(isMXWalkFlow && rates.isShipmentExport),
    isShipmentImport: toIndicator(isMXWalkFlow && rates.isShipmentImport),
  };
}

/** When and how the shipment reaches the carrier. */
function handOverFields({ rates, pickup, getQR }: ConfirmedShipment, { dropOffDate }: FinalParts) {
  // A scheduled pickup wins over a service point. With neither of them the shipment still goes out
  // as a pickup, with "Y" and an empty record if there is no pickup data.
  const isDropOff = !rates.isSchedulepickup && rates.isServicePoint;
  const shippingDate = Dates.formatShippingDate(rates.shippingDate);
  return {
    shippingDate,
    shipmentCreatedDate: shippingDate,
    dropOffDate,
    isSchedulePickup: toIndicator(!isDropOff),
    schedulePickupData: isDropOff ? {} : (pickup ?? {}),
    labelLess: toIndicator(getQR),
  };
}

/** Who sends the request, and when. */
function userFields({ now, user, isCommaSeparator }: RequestContext) {
  // The dates and the time are made from one now, so they describe the same moment. A missing
  // userCountryCd gives undefined, and JSON then drops the key, whereas missing names go out as
  // empty texts.
  return {
    userId: user.userId || '',
    // The backend's "surname" is the first name.
    surname: user.userFirstName || '',
    lastname: user.userLastName || '',
    userLngCd: user.userLanguageCode,
    countryCd: user.userCountryCd?.toUpperCase(),
    unitCommaSeparator: toIndicator(isCommaSeparator),
    invoiceUploadDate: Dates.getInvoiceDateToday(now),
    vatInvoiceDate: Dates.getVATInvoiceDate(now),
    shipmentManifestationDate: Dates.getManifestDateToday(now),
    shipmentManifestationTime: Dates.getManifestTimeToday(now),
  };
}

function distanceUnit(country?: Country): string {
  // An unknown country gives an empty unit, while a known country with any unit other than the one
  // for miles gives kilometers.
  if (!country) return '';
  return country.DstnUom === PELMO_DISTANCE_UNIT_MILES ? LOKRA_DISTANCE_UNIT_MILES : LOKRA_DISTANCE_UNIT_KILOMETERS;
}
