/*
 * Serves the currency list, the currencies of one country and conversions, all from the data
 * module and without touching the state.
 */
import { convert, CURRENCIES, currencyGroups } from '../data/currencies.ts';
import type { OperationRequest, Operations } from './operation.ts';

/** Nothing has changed for an app that has them. */
const currencies = ({ data }: OperationRequest<{ parameters?: { last_sync_time?: string } }>) =>
  data.parameters?.last_sync_time ? null : CURRENCIES;

const currenciesByCountry = ({ data }: OperationRequest<{ countryCode: string }>) => currencyGroups(data.countryCode.toUpperCase());

const conversion = ({ data }: OperationRequest<{ orgCurrCd: string; orgCurrVal: string; dstCurrCd: string }>) => {
  // An empty or undefined result becomes an empty list, so the app gets one entry with a value or
  // no entry, never an entry without one.
  const currencyConversionVal = convert(data.orgCurrVal, data.orgCurrCd, data.dstCurrCd);
  return currencyConversionVal ? [{ currencyConversionVal }] : [];
};

export const currencyOperations: Operations = {
  'rates/currencies': currencies,
  'rates/currencyByCountryCd': currenciesByCountry,
  'common/currencyConversionDetails': conversion,
};
