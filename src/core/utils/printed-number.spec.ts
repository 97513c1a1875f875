/*
 * Checks that a number is taken as typed when it fits, and otherwise without its marks and in
 * capitals.
 */
import { printedNumber } from './printed-number';

describe('a number as it is printed', () => {
  // "10.5/A" fits only with its marks, which shows that the text as it stands is tried before the
  // bare "105A".
  const eleven = (number: string) => /^(\d{11}|[A-Z]{2}\d{9}|10\.5\/A)$/.test(number);

  it.each([
    ['12345678901', '12345678901'],
    ['123.456.789-01', '12345678901'],
    ['123 456 789/01', '12345678901'],
    ['123.456.789–01', '12345678901'],
    ['de 123 456 789', 'DE123456789'],
    ['10.5/A', '10.5/A'],
    ['123.456', undefined],
  ])('is taken from "%s" as "%s"', (text, number) => expect(printedNumber(text, eleven)).toBe(number));
});
