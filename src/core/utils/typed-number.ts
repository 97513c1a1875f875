/** Digits with separators where a number may have them: "1.250,5", "12,", "1,00,000". */
const WHILE_TYPED = /^(\d*[.,]?\d*|\d{1,3}([.,]\d{2,3})+[.,]\d*)$/;

/** Arabic and Japanese keyboards have separators of their own. */
const unspaced = (text: string) =>
  text
    .replace(/[\s'’٬]/g, '')
    .replace(/[٫．]/, '.')
    .replaceAll('，', ',');

/** Whether a text is a number, or can become one with the next keys. */
export const maybeNumber = (text: string): boolean => WHILE_TYPED.test(unspaced(text));

/**
 * Reads a number in whatever notation people use, and gives it with a point: "1.250,5" and "1,250.5" are "1250.5".
 * A single separator before exactly three digits groups the thousands of an amount, unless it can have three decimals and the separator is
 * the country's own decimal one. Any other is the decimal one, as all are in a measure.
 */
export function typedNumber(text: string, decimals: number, kind: 'measure' | { decimalSeparator: string }): string {
  const parts = unspaced(text)
    .replace(/[.,]$/, '')
    .split(/([.,])/);
  const separators = parts.filter((_, place) => place % 2);
  const maySingleGroup = kind !== 'measure' && (decimals < 3 || separators[0] !== kind.decimalSeparator);
  const isGrouped = separators.length > 1 ? new Set(separators).size === 1 : maySingleGroup && /^[1-9]\d{0,2}$/.test(parts[0]);
  const fraction = separators.length && !(isGrouped && parts.at(-1)?.length === 3) ? (parts.pop() ?? '') : '';
  const whole = parts
    .join('')
    .replace(/\D/g, '')
    .replace(/^0+(?=\d)/, '');
  const kept = fraction.slice(0, decimals);
  return kept ? `${whole || '0'}.${kept}` : whole;
}
