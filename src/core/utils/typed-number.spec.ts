/*
 * Checks that typed texts are accepted as numbers and read into plain notation with a point, first
 * as amounts in a country with a decimal point, then as measures.
 */
import { maybeNumber, typedNumber } from './typed-number';

describe('a typed number', () => {
  // "1.250" is 1250 with two decimals, but stays 1.250 where three are allowed and the point is
  // the country's own decimal separator. Surplus decimals are cut, not rounded: "0.125" gives
  // "0.12".
  it.each([
    ['12,5', 2, '12.5'],
    ['12.5', 2, '12.5'],
    ['1.250', 2, '1250'],
    ['1,250', 2, '1250'],
    ['1.250', 3, '1.250'],
    ['1,250', 3, '1250'],
    ['1,250,000', 3, '1250000'],
    ['1.250,75', 2, '1250.75'],
    ['1,250.755', 2, '1250.75'],
    ["1'250.50", 2, '1250.50'],
    ['1 250', 2, '1250'],
    ['12٫5', 2, '12.5'],
    ['1，250．5', 2, '1250.5'],
    ['1,00,000', 2, '100000'],
    ['0.125', 2, '0.12'],
    ['1234.567', 2, '1234.56'],
    ['1.50.', 2, '1.50'],
    ['3,7', 0, '3'],
    ['1.250', 0, '1250'],
    ['007', 0, '7'],
    [',5', 2, '0.5'],
    [',', 2, ''],
    ['', 2, ''],
  ])('is read from "%s" in a field with %i decimals as "%s"', (text, decimals, number) => {
    expect([maybeNumber(text), typedNumber(text, decimals, { decimalSeparator: '.' })]).toEqual([true, number]);
  });

  // In a measure a lone separator is the decimal one, so "1,250" is 1.25. The same separator twice
  // still groups thousands.
  it.each([
    ['1,250', 2, '1.25'],
    ['1.250', 2, '1.25'],
    ['12,500', 1, '12.5'],
    ['1.250,5', 2, '1250.5'],
    ['1,250,000', 2, '1250000'],
  ])('is read from "%s" as a measure with %i decimals: "%s"', (text, decimals, number) => {
    expect(typedNumber(text, decimals, 'measure')).toBe(number);
  });

  // "1.5." is refused while "1.50." passes, because a group between two separators needs two or
  // three digits.
  it.each(['12 kg', '-1', '1..5', '1.5.'])('is not "%s"', (text) => {
    expect(maybeNumber(text)).toBe(false);
  });
});
