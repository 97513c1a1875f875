import { currencies as facts } from 'countries-list/currencies';
import { findCountry } from './countries.ts';

/** What a euro was worth in a quiet month: enough to convert a declared value. */
const PER_EURO: Record<string, number> = {
  AED: 4.1,
  ALL: 98,
  AUD: 1.7,
  BAM: 1.96,
  BRL: 6.1,
  CAD: 1.55,
  CHF: 0.94,
  CNY: 8,
  CZK: 25,
  DKK: 7.46,
  EUR: 1,
  GBP: 0.86,
  HKD: 8.7,
  HUF: 400,
  IDR: 18300,
  ILS: 4,
  INR: 96,
  ISK: 144,
  JPY: 165,
  KRW: 1550,
  KZT: 580,
  MKD: 61.5,
  MXN: 21,
  NOK: 11.6,
  PLN: 4.25,
  RON: 5.05,
  RSD: 117,
  SEK: 11.1,
  SGD: 1.46,
  THB: 37,
  TRY: 45,
  TWD: 34,
  UAH: 47,
  USD: 1.12,
  VND: 29000,
  ZAR: 20,
};

/** Offered everywhere beside a country's own. */
const COMMON = ['EUR', 'GBP', 'USD'];

export const CURRENCIES = Object.entries(facts).map(([ISOCur, { name, decimals }]) => ({
  ISOCur,
  ISOCurNm: name,
  DecPlc: String(decimals),
  EffDt: '2026-01-01',
}));

/** Which currencies a country offers for a declared value, and for parcels within its borders. */
export function currencyGroups(countryCd: string) {
  const own = findCountry(countryCd)?.ISOCur;
  if (!own) return [];
  const group = (type: string, codes: string[]) => ({ countryCd, type, currencyIndicator: 'Y', currencies: codes.map(option) });
  const available = [own, ...COMMON.filter((code) => code !== own)];
  return [
    group('declared.default', [own]),
    group('declared.available', available),
    group('domestic.default', [own]),
    group('domestic.available', [own]),
  ];
}

/** Nothing for a currency without a rate. */
export function convert(amount: string, from: string, to: string): string | undefined {
  const value = (Number(amount) / PER_EURO[from]) * PER_EURO[to];
  return Number.isFinite(value) ? value.toFixed(2) : undefined;
}

function option(code: string) {
  const { decimals = 2, name = code } = CURRENCIES_BY_CODE[code] ?? {};
  return { label: name, value: code, decimal: decimals };
}

const CURRENCIES_BY_CODE: Partial<Record<string, { name: string; decimals: number }>> = facts;
