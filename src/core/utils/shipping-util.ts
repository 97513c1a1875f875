import { SHIPMENT_ORIGIN } from '../constants/address-fields';
import {
  SHIPMENTCREATION_PAYMENTPROVIDER_IXOPAY,
  SHIPMENTCREATION_PAYMENTPROVIDER_PSM,
  SHIPMENTCREATION_PAYMENTPROVIDER_WORLDLINE,
} from '../constants/payment';
import { VYD_HOSTNAME_SETTINGS } from '../constants/web-addresses';
import { compilePattern } from './pattern';

const KG_PER_LB = 0.45359237;
const CM_PER_IN = 2.54;

type Amount = string | number | undefined;

export const kgToLbs = (value: Amount): string => twoDecimals(value, 1 / KG_PER_LB);
export const lbsToKg = (value: Amount): string => twoDecimals(value, KG_PER_LB);
export const cmToIn = (value: Amount): string => twoDecimals(value, 1 / CM_PER_IN);
export const inToCM = (value: Amount): string => twoDecimals(value, CM_PER_IN);

/** The weight in the other unit; nothing for nothing. */
export const convertWeight = (value: Amount, toKg: boolean): string => checkNull(toKg ? lbsToKg(value) : kgToLbs(value));
export const convertDimension = (value: Amount, toCm: boolean): string => checkNull(toCm ? inToCM(value) : cmToIn(value));

/** An empty text for zero. */
export const checkNull = (text: string): string => (Number(text) === 0 ? '' : text);

function twoDecimals(value: Amount, factor: number): string {
  return ((Number(value) || 0) * factor).toFixed(2);
}

/** Whether a link leads to the delivery site: to one of the hosts that the setting joins with "^", or below one. */
export function isVydUrl(link: string | undefined, hosts?: string): boolean {
  const url = URL.parse(link ?? '') ?? URL.parse(`https://${link}`); // some links come without it
  if (!url || !/^https?:$/.test(url.protocol)) return false;
  return (hosts || VYD_HOSTNAME_SETTINGS)
    .toLowerCase()
    .split('^')
    .some((host) => host && [url.host, url.hostname].some((own) => own === host || own.endsWith(`.${host}`)));
}

/** The host of a link without "www.", as people read it. */
export function extractHostnameFromLink(link: string | undefined): string | undefined {
  if (!link) return undefined;
  return URL.parse(/^https?:\/\//i.test(link) ? link : `https://${link}`)?.hostname.replace(/^www\./, '');
}

/** Portuguese senders give a tax number with a check digit; anybody else's only has to fit the country's pattern, if it has one. */
export function validateVATTaxIDEntryForCountry(taxId: string, countryCd: string, direction: string, pattern?: string): boolean {
  if (countryCd.toUpperCase() === 'PT' && direction.toLowerCase() === SHIPMENT_ORIGIN) return isPortugueseTaxNumber(taxId);
  return compilePattern(pattern)?.test(taxId) ?? true;
}

function isPortugueseTaxNumber(text: string): boolean {
  if (!/^\d{9}$/.test(text)) return false;
  const digits = [...text].map(Number);
  const rest = digits.slice(0, 8).reduce((sum, digit, index) => sum + digit * (9 - index), 0) % 11;
  return digits[8] === (rest < 2 ? 0 : 11 - rest);
}

export function isLikeWorldlinePaymentProviderHandling(code: string | undefined): boolean {
  return code === SHIPMENTCREATION_PAYMENTPROVIDER_WORLDLINE || code === SHIPMENTCREATION_PAYMENTPROVIDER_PSM;
}

/** The code of a provider that the app can pay with, else an empty text. */
export function getPaymentProviderCode(code: string | undefined): string {
  return code && (isLikeWorldlinePaymentProviderHandling(code) || code === SHIPMENTCREATION_PAYMENTPROVIDER_IXOPAY) ? code : '';
}
