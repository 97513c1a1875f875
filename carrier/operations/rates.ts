/*
 * Quotes prices and delivery times for a consignment. getRates first looks for an error, then
 * turns the request into a Consignment for priceList, filters the products and joins each with
 * what commonTo found for the whole reply. Certain weights of the first package choose fixed
 * replies, such as an error or missing prices. The weights are converted to kilograms in
 * weightsOf, which the check, the consignment and the reply all use. The promo code and territory
 * checks stand apart from this path.
 */
import { firstDay, SERVICE, timeAt, WINDOW, workingDaysAfter } from '../data/couriers.ts';
import { convert } from '../data/currencies.ts';
import { findPlaces, utcOffset } from '../data/places.ts';
import { discountOf, promoFault, USED_UP } from '../data/promo-codes.ts';
import { billed, priceList, type Consignment } from '../data/tariff.ts';
import { faultOf } from '../state/customer-accounts.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

export interface RatesRequest {
  countryCode: string;
  publishDate: string;
  timezoneOffset?: string;
  originCountryCode: string;
  originCity: string;
  originZip: string;
  destinationCountryCode: string;
  destinationCity: string;
  destinationZip: string;
  dimensionWeight: string;
  packages: Record<'pieces' | 'packageWeight' | 'packageLength' | 'packageWidth' | 'packageHeight', string>[];
  isDutiable?: string;
  currency: string;
  customerAccNo?: string | null;
  shipmentAccountType?: string;
  shipmentCategory?: string;
  isShipmentIns?: string;
  insuredValue?: string | number | null;
  isExtendedLiabilitySrv?: boolean;
  isResidentialSrv?: boolean;
  isDutyTaxesSrv?: boolean;
  isPromocodeValid?: string;
  promocode?: string;
  /** The chosen product (of type "P") and its add-ons, when one product is asked for. */
  products?: { type?: string; code: string }[];
}

/** Known inputs: the weight of the first package. */
const ERRORS: Partial<Record<number, string>> = { 66.01: '410301', 66.02: '10002', 66.03: '10003', 66.04: '410999' };
/**
 * These weights are compared with the number as it was sent, before any conversion, so they work
 * alike for kilograms and pounds.
 */
const WITHOUT_PRODUCTS = 66.05;
const WITHOUT_PRICES = 66.06;
/**
 * Counts only when the request names products: the same consignment gets its prices first and
 * fails with 10003 once a product is chosen.
 */
const WITHOUT_ADD_ONS = 66.07;
const WITH_FREE_LINES = 66.08;

/**
 * Handed out in turn by the position of the product, so the first gets "0.000", the second "NaN",
 * the third null and the fourth "0.000" again.
 */
const NO_PRICES = ['0.000', 'NaN', null];
const MASKED_ACCOUNT = '950000777';

function getRates({ data }: OperationRequest<RatesRequest>, state: State) {
  const error = errorOf(data);
  if (error) return { error };
  if (firstWeight(data) === WITHOUT_PRODUCTS) return { error: null };

  const chosen = data.products?.find(({ type }) => type === 'P');
  const asked = (data.shipmentCategory || 'ALL').toLowerCase();
  const common = commonTo(data, state);
  // Products of category "all" suit every request. The category filter works on lower case, while
  // a chosen product is compared by its exact code.
  const deliveryOptionDetails = priceList(consignmentOf(data))
    .filter(({ category }) => asked === 'all' || ['all', asked].includes(category.toLowerCase()))
    .filter(({ code }) => !chosen || chosen.code === code)
    .map(({ product, code, category, days, ...price }, index) => {
      // Delivery is counted from the pickup day, which firstDay works out, and not from the date
      // that was asked for. An eddTime of "10:30" ends as T10:30:00; one without a colon is no
      // clock time and becomes the end of the day, T23:59:00.
      const eddDate = workingDaysAfter(common.puDate, days);
      return {
        ...common,
        ...(firstWeight(data) === WITH_FREE_LINES ? price : withoutFreeLines(price)),
        ...(firstWeight(data) === WITHOUT_PRICES && { productPrice: NO_PRICES[index % NO_PRICES.length] }),
        productName: product.name,
        productCode: code,
        productLocalCode: code,
        shipmentCategory: category,
        isGarvio: product.isGuaranteed ? 'Y' : 'N',
        eddDate,
        eddTime: product.eddTime,
        quotedDlvdtm: `${eddDate}T${product.eddTime.includes(':') ? product.eddTime : '23:59'}:00`,
      };
    });
  return { deliveryOptionDetails };
}

type Price = Omit<ReturnType<typeof priceList>[number], 'product' | 'code' | 'category' | 'days'>;

/**
 * Drops services and add-ons whose price is zero, missing or no number, as Number makes each of
 * these falsy. The inner price is the field of an add-on and hides the parameter.
 */
function withoutFreeLines(price: Price): Price {
  return {
    ...price,
    deliveryOptionServiceDetails: price.deliveryOptionServiceDetails.filter(({ productPrice }) => Number(productPrice)),
    addonServices: price.addonServices.filter(({ price }) => Number(price)),
  };
}

const firstWeight = ({ packages }: RatesRequest): number => Number(packages[0]?.packageWeight);
const promoCodeOf = ({ isPromocodeValid, promocode }: RatesRequest): string => (isPromocodeValid === 'Y' && promocode) || '';

function errorOf(data: RatesRequest): string | undefined {
  const promoCode = promoCodeOf(data);
  // Written as "not greater than zero" so that NaN, which comes from a number of pieces that can't
  // be read, is caught as well. The date is checked for its form only.
  if (!(weightsOf(data).real > 0) || !/^\d{4}-\d\d-\d\d$/.test(data.publishDate)) return '410301';
  if (data.products && firstWeight(data) === WITHOUT_ADD_ONS) return '10003';
  // The first fault wins: the fixed weights, then the customer account, then the promo code. The
  // code is looked at only if isPromocodeValid is "Y".
  return ERRORS[firstWeight(data)] ?? ((data.customerAccNo && faultOf(data.customerAccNo)) || (promoCode && promoFault(promoCode)));
}

/**
 * Prices go by the greater of real and volumetric weight, in kilograms. A discount is given only
 * to online shipments, though errorOf checks the promo code for the others too. When both
 * protections are asked for, insurance is taken and extended liability is left out. An insured
 * value that is missing or can't be converted counts as 0 euros.
 */
export function consignmentOf(data: RatesRequest): Consignment {
  const { real, volumetric } = weightsOf(data);
  const way = wayOf(data);
  const liability = data.isExtendedLiabilitySrv ? 'liability' : undefined;
  return {
    countryCd: data.countryCode.toUpperCase(),
    from: data.originCountryCode.toUpperCase(),
    to: data.destinationCountryCode.toUpperCase(),
    date: data.publishDate,
    kilograms: Math.max(real, volumetric),
    isDutiable: data.isDutiable === 'Y',
    way,
    discount: way === 'online' ? discountOf(promoCodeOf(data)) : 0,
    protection: data.isShipmentIns === 'Y' ? 'insurance' : liability,
    insuredEuros: Number(convert(String(data.insuredValue || 0), data.currency, 'EUR') ?? 0),
    services: [
      ...(data.products ?? []).map(({ code }) => code),
      ...(data.isResidentialSrv ? ['TK'] : []),
      ...(data.isDutyTaxesSrv ? ['DD'] : []),
    ],
  };
}

/** The category tells how a shipment is paid; the account type can't, as it also names the direction of a shipment. */
function wayOf({ customerAccNo, shipmentAccountType, shipmentCategory }: RatesRequest): Consignment['way'] {
  // Comes first, so a shipment of this category is paid at the counter even if an account number
  // is given.
  if (shipmentCategory?.toLowerCase() === 'walkflow') return 'counter';
  if (customerAccNo) return 'account';
  return shipmentAccountType ? 'online' : 'phone';
}

/** In kilograms; 5,000 cubic centimetres count as one. */
function weightsOf({ dimensionWeight, packages }: RatesRequest) {
  // Whatever isn't "KG" is taken for pounds and inches. Two pieces of 3 kg, each 40 × 30 × 20 cm,
  // have a real weight of 6 and a volumetric weight of 2 × 24,000 / 5,000 = 9.6, so consignmentOf
  // uses 9.6.
  const [kilograms, centimetres] = dimensionWeight.toUpperCase() === 'KG' ? [1, 1] : [0.45359237, 2.54];
  // A measure that can't be read counts as 0 and leaves the other packages in the sum.
  const total = (ofOne: (entry: (typeof packages)[number]) => number) =>
    packages.reduce((sum, entry) => sum + (ofOne(entry) || 0) * Number(entry.pieces), 0);
  return {
    kilograms,
    real: total(({ packageWeight }) => Number(packageWeight)) * kilograms,
    volumetric:
      (total((each) => Number(each.packageLength) * Number(each.packageWidth) * Number(each.packageHeight)) * centimetres ** 3) / 5000,
  };
}

/** What all products of a reply share: the pickup, the facilities, the weights and the masks. */
function commonTo(data: RatesRequest, state: State) {
  const sender = serviceAreaOf(data.originCountryCode, data.originZip, data.originCity);
  const receiver = serviceAreaOf(data.destinationCountryCode, data.destinationZip, data.destinationCity);
  // The pickup day depends on the clock at the sender. The offset from the request serves only
  // when the sender's service area has none.
  const there = timeAt(utcOffset(sender, state.now()) ?? data.timezoneOffset, state.now());
  const { kilograms, real, volumetric } = weightsOf(data);
  const mask = data.customerAccNo === MASKED_ACCOUNT ? 'Y' : 'N';
  return {
    puDate: firstDay(data.publishDate, there),
    puStartTime: SERVICE.serviceStrtTm,
    serviceEndTime: SERVICE.serviceEndTm,
    latestBooking: WINDOW.bkgCutoffTm,
    windowCutOffTimes: [WINDOW],
    senderSrvaCd: sender,
    senderFcCd: sender,
    senderFcId: `${sender}1`,
    receiverSrvaCd: receiver,
    receiverFcCd: receiver,
    receiverFcId: `${receiver}1`,
    quotedDlvdtmTycd: 'LOCAL',
    quotedDlvdtmOffSet: utcOffset(receiver, state.now()),
    chargeableWeight: billed(real / kilograms).toFixed(2),
    volumetricWeight: (volumetric / kilograms).toFixed(2),
    ratesAccountTypeADT: data.shipmentAccountType,
    isLabelLess: true,
    isPLT: data.isDutiable === 'Y',
    optionalServices: [],
    hideTariff: mask,
    hidePickup: mask,
    hideTransittime: mask,
  };
}

function serviceAreaOf(countryCode: string, postalCode: string, city: string): string {
  // Searches ever more loosely: postcode with city, postcode alone, then the country. The first
  // hit counts, so an unknown town still gets the service area of the country's first place.
  const [place] = [{ postalCode, city }, { postalCode }, {}].flatMap((asked) => findPlaces({ countryCode, ...asked }));
  return place?.serviceArea ?? '';
}

const getRatesForUser = (request: OperationRequest<RatesRequest>, state: State) => {
  // Called for its refusal of guests; the user has no influence on the prices.
  request.user();
  return getRates(request, state);
};

const validatePromocode = ({ data: { promocode } }: OperationRequest<{ promocode: string }>) => {
  // A used-up code passes here although errorOf makes no such exception, so its fault shows only
  // when prices are asked for.
  const error = promocode === USED_UP ? undefined : promoFault(promocode);
  return error ? { error } : { isPromocodeValid: 'Y' };
};

/** The Canary Islands belong to the EU, but not to its customs area. */
const specialTerritoryStatus = ({ data }: OperationRequest<{ ctryCd: string; zip?: string }[]>) => {
  // Postcodes beginning with 35 or 38 are the Canary ones. From 35001 to 28001 within ES one side
  // is true and the other false, which gives "Y"; from 35001 to 38001 both are true, which gives
  // "N".
  const [from, to] = data.map(({ ctryCd, zip = '' }) => ctryCd === 'ES' && /^3[58]/.test(zip));
  return { dutiable: from === to ? 'N' : 'Y' };
};

export const rateOperations: Operations = {
  'rates/getRatesV3': getRates,
  'rates/getRatesForLoginUserV3': getRatesForUser,
  'rates/validatePromocode': validatePromocode,
  'rates/kvbSpecialTerritoryStatus': specialTerritoryStatus,
};
