import { getExampleNumber, isSupportedCountry, parsePhoneNumberFromString, type CountryCode } from 'libphonenumber-js/max';
import examples from 'libphonenumber-js/mobile/examples';

const MOBILE = ['MOBILE', 'FIXED_LINE_OR_MOBILE'];

/** The international form of a number that exists in the numbering plan of its country; nothing for any other. */
export function internationalNumber(text: string, countryCd: string, use: 'mobile' | 'any'): string | undefined {
  const number = parsePhoneNumberFromString(text, known(countryCd));
  if (!number?.isValid()) return undefined;
  return use === 'any' || MOBILE.includes(number.getType() ?? '') ? number.number : undefined;
}

/** How people of a country write a mobile number. */
export function sampleNumber(countryCd: string): string {
  return getExampleNumber(known(countryCd) ?? 'BE', examples)?.formatNational() ?? '';
}

function known(countryCd: string): CountryCode | undefined {
  const code = countryCd.toUpperCase();
  return isSupportedCountry(code) ? code : undefined;
}
