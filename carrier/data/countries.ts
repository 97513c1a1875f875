import { countries as facts, type TCountryCode } from 'countries-list';
import { getCountryCallingCode, isSupportedCountry } from 'libphonenumber-js/max';

export interface Country {
  CtryCd: string;
  CtryNm: string;
  ISOCur: string;
  IntlDlInTelNo: string;
  WgtUom: 'KG' | 'LB';
  DimUom: 'CM' | 'IN';
  DstnUom: 'KM' | 'FT';
}

/** Where the app is offered, and in which languages: the default one first, by the app's codes. */
export const HOME_COUNTRIES = {
  BE: ['nl', 'fr', 'en'],
  DE: ['de', 'en'],
  NL: ['nl', 'en'],
  FR: ['fr', 'en'],
  GB: ['en'],
  IE: ['en'],
  PT: ['pt', 'en'],
  ES: ['es', 'en'],
  IT: ['it', 'en'],
  SE: ['sw', 'en'],
  PL: ['pl', 'en'],
  CH: ['de', 'fr', 'it', 'en'],
  US: ['en', 'es'],
  CA: ['en', 'fr'],
  MX: ['es', 'en'],
  BR: ['pt', 'en'],
  IN: ['en'],
  SG: ['en', 'zh'],
  JP: ['ja', 'en'],
  KR: ['ko', 'en'],
  CN: ['zh', 'en'],
  HK: ['zh', 'en'],
  AU: ['en'],
  ZA: ['en'],
  AE: ['ar', 'en'],
  // These are here for their languages. Of each the carrier knows only the capital.
  AL: ['sq', 'en'],
  BA: ['bs', 'en'],
  BG: ['bg', 'en'],
  CZ: ['cz', 'en'],
  DK: ['da', 'en'],
  EE: ['et', 'en'],
  FI: ['fi', 'sw', 'en'],
  GR: ['gr', 'en'],
  HR: ['hr', 'en'],
  HU: ['hu', 'en'],
  ID: ['in', 'en'],
  IL: ['iw', 'en'],
  IS: ['is', 'en'],
  KZ: ['kk', 'ru', 'en'],
  LT: ['lt', 'en'],
  LV: ['lv', 'en'],
  MK: ['mk', 'en'],
  NO: ['no', 'en'],
  RO: ['ro', 'en'],
  RS: ['sr', 'en'],
  SI: ['sl', 'en'],
  SK: ['sk', 'en'],
  TH: ['th', 'en'],
  TR: ['tr', 'en'],
  TW: ['zh', 'en'],
  UA: ['uk', 'en'],
  VN: ['vn', 'en'],
} as const satisfies Record<string, readonly string[]>;

export type HomeCountry = keyof typeof HOME_COUNTRIES;

export const isHomeCountry = (code: string): code is HomeCountry => code in HOME_COUNTRIES;

export const EU_COUNTRIES = 'AT BE BG CY CZ DE DK EE ES FI FR GR HR HU IE IT LT LU LV MT NL PL PT RO SE SI SK'.split(' ');

const IN_POUNDS = ['US', 'PR', 'GU', 'VI', 'AS', 'MP', 'LR', 'MM'];
const IN_MILES = [...IN_POUNDS, 'GB'];

/** The carrier's own code for Curaçao. */
const OWN_CODES: Partial<Record<string, string>> = { CW: 'XC' };

/** Every country that parcels go to. */
export const COUNTRIES: readonly Country[] = (Object.keys(facts) as TCountryCode[]).flatMap((code) => {
  const { currency, name } = facts[code];
  if (!currency.length || !isSupportedCountry(code)) return [];
  return {
    CtryCd: OWN_CODES[code] ?? code,
    CtryNm: name.toUpperCase(),
    ISOCur: currency[0],
    IntlDlInTelNo: getCountryCallingCode(code),
    WgtUom: IN_POUNDS.includes(code) ? 'LB' : 'KG',
    DimUom: IN_POUNDS.includes(code) ? 'IN' : 'CM',
    DstnUom: IN_MILES.includes(code) ? 'FT' : 'KM',
  };
});

export const findCountry = (code: string): Country | undefined => COUNTRIES.find(({ CtryCd }) => CtryCd === code);

/** A country's facts by either code; nothing for a code that stands for none. */
export function countryFacts(code: string) {
  const known = (Object.keys(facts) as TCountryCode[]).find((each) => (OWN_CODES[each] ?? each) === code);
  return known && { ...facts[known], code: known };
}

/** The usual codes of languages to which the app gives codes of its own. */
const LANGUAGE_TAGS: Partial<Record<string, string>> = { cz: 'cs', gr: 'el', in: 'id', iw: 'he', sw: 'sv', vn: 'vi' };

export const languageTag = (code: string): string => LANGUAGE_TAGS[code] ?? code;

/** What a country is called in a language; in English where the language isn't known. */
export function countryName(code: string, languageCd = 'en'): string {
  const names = new Intl.DisplayNames([wellFormed(languageTag(languageCd)), 'en'], { type: 'region' });
  return names.of(countryFacts(code)?.code ?? code) ?? code;
}

/** What a language is called in itself, or in another. */
export function languageName(code: string, languageCd = code): string {
  return new Intl.DisplayNames([languageTag(languageCd)], { type: 'language' }).of(languageTag(code)) ?? code;
}

function wellFormed(tag: string): string {
  try {
    return Intl.getCanonicalLocales(tag)[0] ?? 'en';
  } catch {
    return 'en';
  }
}
