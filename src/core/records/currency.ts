export interface Currency {
  ISOCur: string;
  ISOCurNm?: string;
  /** The number of decimal places. */
  DecPlc?: string;
  EffDt?: string;
}

/** The currencies that a country offers for one purpose; the first of a default group is the default. */
export interface CountryCurrencyGroup {
  countryCd: string;
  type: 'declared.default' | 'declared.available' | 'domestic.default' | 'domestic.available';
  /** The domestic default currency is used only with "Y". */
  currencyIndicator?: string;
  currencies: CurrencyOption[];
}

export interface CurrencyOption {
  label: string;
  /** The ISO code. */
  value: string;
  /** The number of decimal places. */
  decimal?: string | number;
}

/** The currency of a declared or insured value. */
export interface ValueCurrency {
  currency: string;
  currencyDecimal: number;
}
