import { FEATURE_CODE_EXPORT_DOMESTIC_DROPOFF, FEATURE_CODE_IMPORT_DROPOFF } from '@app/core/constants/features';
import {
  SHIPMENTCREATE_RATES_IB,
  SHIPMENTCREATE_RATES_IE,
  SHIPMENTCREATE_RATES_IG,
  SHIPMENTCREATE_RATES_II,
} from '@app/core/constants/insurance';
import { SHIPMENTCREATE_TYPE_CLICKFLOW, SHIPMENTCREATE_TYPE_QUOTE, SHIPMENTCREATE_TYPE_WALKFLOW } from '@app/core/constants/shipment-flows';
import { toIndicator } from '@app/core/records/indicator';
import { Package } from '@app/core/records/package';
import { AddOnService, RatesRequest } from '@app/core/records/rates';

const INSURANCE = [SHIPMENTCREATE_RATES_II, SHIPMENTCREATE_RATES_IE];
const EXTENDED_LIABILITY = [SHIPMENTCREATE_RATES_IB, SHIPMENTCREATE_RATES_IG];

/** A place of a quote, or the address of a sender or receiver. */
interface Place {
  zip?: string;
  postCd?: string;
  dist?: string;
  sbNm?: string;
}

/** A request as the backend reads it; `declatedValue` and `dimentionUnit` are its own spelling. */
export function prepareRatesRequest(rates: RatesRequest, addOns: readonly AddOnService[], user: { countryCode: string; langCd: string }) {
  const { fromLocObj: from, toLocObj: to, packages } = rates;
  const isDutiesAccountAtDestination = rates.dtAccntCtryCd?.toUpperCase() === to.ctryCd.toUpperCase();
  return {
    countryCode: user.countryCode,
    rdTm: rates.rdTm,
    bkgDtm: rates.bkgDtm,
    dimensionWeight: rates.dimensionWeight,
    // Despite its name, this is the total weight.
    packageCount: getTotalWeight(packages, rates.weightDecimalPlace),
    publishDate: rates.shippingDate.split('/').reverse().join('-'),
    isDutiable: rates.dutiable,
    originCountryCode: from.ctryCd,
    originCity: from.ctyNm,
    originZip: zipOf(from),
    originSuburb: suburbOf(from),
    destinationCountryCode: to.ctryCd,
    destinationCity: to.ctyNm,
    destinationZip: zipOf(to),
    destinationSuburb: suburbOf(to),
    langCd: user.langCd,
    currency: rates.currencyCode,
    declatedValue: rates.declaredValue,
    customerAccNo: rates.otherAccountPayment ? null : rates.customerAccNo,
    isThirdPartyTransportSrv: toIndicator(rates.isThirdPartyTransportSrv),
    isNewDutiable: true,
    shipmentAccountType: accountTypeOf(rates),
    qvxStatus: false,
    isShipmentIns: rates.isShipmentIns,
    insuredValue: rates.isShipmentIns === 'N' ? 0 : rates.insuredValue,
    isExtendedLiabilitySrv: rates.isExtendedLiabilitySrv,
    isResidentialSrv: rates.isResidentialSrv,
    isDutyTaxesSrv: !!(rates.isDutyTaxesSrv || (rates.isThirdPartySrv && !isDutiesAccountAtDestination)),
    isThirdPartySrv: toIndicator(rates.isThirdPartySrv && isDutiesAccountAtDestination),
    type: flowOf(rates),
    shipmentCategory: rates.shipmentCategory,
    ...(rates.addOnsAllowed && { isProductQuote: true, products: setRatesProducts(rates, addOns) }),
    isDocument: packages.at(0)?.isDocument,
    packages: packages.map((entry) => packageOf(entry, rates.dimensionWeight)),
    isPromocodeValid: toIndicator(rates.isPromocodeValid),
    promocode: rates.promocode,
    isBusinessTariff: rates.isBusinessTariff,
    senderTaxId: rates.senderTaxId,
    timezoneOffset: rates.timezoneOffset,
  };
}

const zipOf = ({ zip, postCd }: Place): string => zip || postCd || '';
const suburbOf = ({ dist, sbNm }: Place): string => dist || sbNm || '';

const getTotalWeight = (packages: readonly Package[], decimals = 0): string =>
  packages.reduce((sum, { weight, pieces }) => sum + Number(weight) * Number(pieces), 0).toFixed(decimals);

function accountTypeOf({ isShipmentImport, isShipmentExport, isShipmentDomestic, shipmentAccountType }: RatesRequest) {
  if (isShipmentImport === 'Y') return FEATURE_CODE_IMPORT_DROPOFF;
  return isShipmentExport === 'Y' || isShipmentDomestic === 'Y' ? FEATURE_CODE_EXPORT_DOMESTIC_DROPOFF : shipmentAccountType;
}

function flowOf({ shipmentOnline, isShipmentDropOff }: RatesRequest): string {
  if (shipmentOnline) return SHIPMENTCREATE_TYPE_CLICKFLOW;
  return isShipmentDropOff ? SHIPMENTCREATE_TYPE_WALKFLOW : SHIPMENTCREATE_TYPE_QUOTE;
}

/** The chosen product, then its add-ons without the protection that the shipment doesn't ask for. */
function setRatesProducts(rates: RatesRequest, addOns: readonly AddOnService[]) {
  const { productCode: code, productLocalCode: localCode } = rates;
  const unwanted = unwantedProtection(rates);
  return [...(code && localCode ? [{ type: 'P', code, localCode }] : []), ...addOns.filter((addOn) => !unwanted.includes(addOn.code))];
}

function unwantedProtection({ isShipmentIns, isExtendedLiabilitySrv }: RatesRequest): string[] {
  if (isShipmentIns === 'Y') return EXTENDED_LIABILITY;
  if (isExtendedLiabilitySrv) return INSURANCE;
  return isShipmentIns === 'N' ? [...INSURANCE, ...EXTENDED_LIABILITY] : [];
}

function packageOf(entry: Package, weightUnit: string) {
  return {
    pieces: entry.pieces,
    dimentionUnit: weightUnit.toLowerCase() === 'kg' ? 'cm' : 'in',
    packageHeight: entry.height,
    packageLength: entry.length,
    packageWidth: entry.width,
    packageWeight: entry.weight,
    isOwnPackage: toIndicator(entry.customizable?.toUpperCase()),
    cost: entry.cost ?? '',
  };
}
