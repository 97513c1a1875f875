import { CountryCurrencyGroup, CurrencyOption, ValueCurrency } from '@app/core/records/currency';

/** A country offers other currencies for shipments that stay inside it. */
export type CurrencyLane = 'domestic' | 'declared';

/** The currencies in which a value can be declared, by their codes. */
export function availableCurrencies(groups: readonly CountryCurrencyGroup[], lane: CurrencyLane): CurrencyOption[] {
  const currencies = groups.findLast(({ type }) => type === `${lane}.available`)?.currencies ?? [];
  return currencies.toSorted((a, b) => a.value.localeCompare(b.value, 'en'));
}

/** The currency that a form starts with; nothing where the country names none. */
export function defaultCurrency(groups: readonly CountryCurrencyGroup[], lane: CurrencyLane): ValueCurrency | undefined {
  const group = groups.findLast(({ type }) => type === `${lane}.default`);
  const option = group?.currencies.at(0);
  if (!option || (lane === 'domestic' && group?.currencyIndicator !== 'Y')) return undefined;
  return valueCurrency(availableCurrencies(groups, 'declared').find(({ value }) => value === option.value) ?? option);
}

/** A currency that doesn't tell its decimals has two. */
export function valueCurrency({ value, decimal }: Omit<CurrencyOption, 'label'>): ValueCurrency {
  const decimals = parseInt(String(decimal), 10);
  return { currency: value, currencyDecimal: Number.isNaN(decimals) ? 2 : decimals };
}
