/** A number as records hold it: a text with a decimal point and maybe commas between the thousands, or a number. */
export type Decimal = string | number | null | undefined;

/** What is missing or no number counts as 0. */
export const decimalValue = (value: Decimal): number => Number(String(value ?? '').replaceAll(',', '')) || 0;

/** With a point and exactly so many decimals. A tie goes to the larger value: 1.005 is "1.01", where `toFixed` gives "1.00". */
export function decimalText(value: Decimal, decimals: number): string {
  return decimalValue(value).toLocaleString('en-US', {
    minimumFractionDigits: decimals,
    maximumFractionDigits: decimals,
    roundingMode: 'halfCeil',
    signDisplay: 'negative',
    useGrouping: false,
  });
}

/** The decimals that a number needs, up to so many. Written with a comma, a weight of "1,000 kg" would read as a thousand in English. */
export function neededDecimals(value: Decimal, most: number): number {
  const [, decimals = ''] = decimalText(value, most).split('.');
  return decimals.replace(/0+$/, '').length;
}

/** Reads a setting like "number^4|decimal^2": the digits before and after the decimal point. */
export function digitsOfSetting(setting: string | undefined, usualWhole = 4): { whole: number; decimals: number } {
  const [whole, decimals] = (setting ?? '').split('|').map((part) => parseInt(part.split('^')[1], 10));
  return { whole: whole || usualWhole, decimals: decimals >= 0 ? decimals : 2 };
}
