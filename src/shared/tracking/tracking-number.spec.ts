/*
 * Runs text from outside through `trackingNumberIn`: spaces, dots, dashes and invisible characters
 * drop out, and what is left must be a number from end to end.
 */
import { trackingNumberIn } from './tracking-number';

it.each([
  ['1000000002', '1000000002'],
  ['10 0000-0002\n', '1000000002'],
  ['\u200e10.0000\u20110002\u200b', '1000000002'],
  ['JTVK 1000 0000 0201', 'JTVK100000000201'],
  ['80000001', '80000001'],
  ['', undefined],
  ['1000000002 <b>Pay here</b>', undefined],
  ['https://pay.example/1000000002', undefined],
  ['PAY HERE 0800 123 456', undefined],
])('%j from outside is the tracking number %s', (text, number) => {
  expect(trackingNumberIn(text)).toBe(number);
});
