import { currencies as facts } from 'countries-list/currencies';
import { findCountry } from './countries.ts';

/** What a euro was worth in a quiet month: enough to convert a declared value. */
const PER_EURO: Record<string, number> = {
  AED: 4.1,
  AUD: 1.7,
  BRL: 6.1,
  CAD: 1.55,
  CHF: 0.94,
  CNY: 8,
  EUR: 1,
  GBP: 0.86,
  HKD: 8.7,
  INR: 96,
  JPY: 165,
  KRW: 1550,
  MXN: 21,
  PLN: 4.25,
  SEK: 11.1,
  SGD: 1.46,
  USD: 1.12,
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
