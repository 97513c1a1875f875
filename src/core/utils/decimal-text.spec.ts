/*
 * Pins down rounding, missing values and setting defaults for numbers held as texts.
 */
import { decimalText, digitsOfSetting, neededDecimals } from './decimal-text';

describe('decimal texts', () => {
  // Ties go upward, so -1.005 becomes -1.00, and a negative that rounds to zero loses its sign.
  it.each([
    ['1.005', 2, '1.01'],
    [1234.5, 0, '1235'],
    ['1,234,567.5', 2, '1234567.50'],
    ['007.10', 2, '7.10'],
    ['-1.005', 2, '-1.00'],
    ['-0.001', 2, '0.00'],
    ['', 3, '0.000'],
    ['NaN', 2, '0.00'],
  ])('writes %s with %i decimals as %s', (value, decimals, text) => {
    expect(decimalText(value, decimals)).toBe(text);
  });

  it('needs no decimals for a whole kilo, which would read as a thousand', () => {
    expect(['1.000', '0.50', '0.1254', ''].map((weight) => neededDecimals(weight, 3))).toEqual([0, 1, 3, 0]);
  });

  // "decimal^0" must stay 0, while an empty setting yields the defaults 4 and 2.
  it.each([
    ['number^5|decimal^3', { whole: 5, decimals: 3 }],
    ['number^5|decimal^0', { whole: 5, decimals: 0 }],
    ['', { whole: 4, decimals: 2 }],
  ])('reads the digits of the setting "%s"', (setting, digits) => {
    expect(digitsOfSetting(setting)).toEqual(digits);
  });
});
