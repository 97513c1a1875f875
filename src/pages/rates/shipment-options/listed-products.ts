import * as Charges from '@app/core/constants/charges';
import { findChosen, ProductCodes, RateOption, RatesRequest } from '@app/core/records/rates';
import { ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { setMandatoryProductService } from '@app/shared/rates/charge-lines';

const { XKT_PRODUCTCODE_7, XKT_PRODUCTCODE_8, XKT_PRODUCTCODE_D, XKT_PRODUCTCODE_G, XKT_PRODUCTCODE_N, XKT_PRODUCTCODE_P } = Charges;

const DEFAULT_MX_WEIGHT = '0.5';

/** No customer account is sent with such a rating. */
export const isWithoutAccount = ({ isShipmentDropOff, otherAccountPayment }: RatesRequest): boolean =>
  !!(isShipmentDropOff || otherAccountPayment);

/** The rated products that are offered, in their order. `mxWeight` is the setting that decides between two of Mexico's. */
export function listedProducts(
  rated: readonly RateOption[],
  { ratesDTO, isMXWalkFlow }: ShipmentDetailsData,
  mxWeight: string,
): RateOption[] {
  const priced = rated.filter(({ amount }) => amount !== null && amount !== '0.0' && amount !== 'NaN');
  if (!isWithoutAccount(ratesDTO) && !isMXWalkFlow) return [...rated];
  return (isMXWalkFlow ? mexicanProducts(priced, ratesDTO, mxWeight) : priced).map((product) => ({
    ...product,
    deliveryOptionDetails: setMandatoryProductService(product.deliveryOptionDetails),
  }));
}

/** The product that was chosen before, or the only one. */
export function preselected(
  products: readonly RateOption[],
  { ratesDTO, isMXWalkFlow }: ShipmentDetailsData,
  before?: ProductCodes,
): RateOption | undefined {
  const isLeftToUser = isMXWalkFlow && ratesDTO.dutiable === 'Y' && ratesDTO.isShipmentDomestic !== 'N';
  return products.length === 1 && !isLeftToUser ? products[0] : findChosen(products, before);
}

/** The counter in Mexico sells only one product of a pair, and shows its own two first. */
function mexicanProducts(products: readonly RateOption[], request: RatesRequest, mxWeight: string): RateOption[] {
  const pair = mexicanPair(request, mxWeight);
  const hasBoth = products.filter(({ productCode }) => productCode === pair?.kept || productCode === pair?.dropped).length > 1;
  const sold = products.filter(({ productCode }) => !hasBoth || productCode !== pair?.dropped);
  const isOwn = ({ productCode }: RateOption) => productCode === XKT_PRODUCTCODE_7 || productCode === XKT_PRODUCTCODE_8;
  return [...sold.filter(isOwn).reverse(), ...sold.filter((product) => !isOwn(product))];
}

function mexicanPair(
  { dutiable, isShipmentDomestic, packages }: RatesRequest,
  mxWeight: string,
): { kept: string; dropped: string } | undefined {
  const isAbroad = isShipmentDomestic === 'N';
  if (dutiable === 'Y') return isAbroad ? { kept: XKT_PRODUCTCODE_8, dropped: XKT_PRODUCTCODE_P } : undefined;
  if (!isAbroad) return { kept: XKT_PRODUCTCODE_N, dropped: XKT_PRODUCTCODE_G };
  const weight = packages.reduce((sum, { weight, pieces }) => sum + hundredths(weight ?? '') * Number(pieces ?? 0), 0);
  const isLight = weight <= hundredths(mxWeight || DEFAULT_MX_WEIGHT);
  return isLight ? { kept: XKT_PRODUCTCODE_7, dropped: XKT_PRODUCTCODE_D } : { kept: XKT_PRODUCTCODE_D, dropped: XKT_PRODUCTCODE_7 };
}

const hundredths = (weight: string): number => Math.round(Number(weight) * 100);
