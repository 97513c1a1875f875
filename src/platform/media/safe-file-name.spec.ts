/*
 * Runs names through `safeFileName`: a run of forbidden characters becomes one underscore, outer
 * dots and spaces go, and the 120 characters exclude the ending.
 */
import { safeFileName } from './safe-file-name';

describe('file names from outside', () => {
  it.each([
    ['Transport label.pdf', 'Transport label.pdf'],
    ['发票 / Facture n°7.pdf', '发票 _ Facture n°7.pdf'],
    ['../../databases/dodeva.ro', '_.._databases_dodeva.ro'],
    ['C:\\Windows\\a\u0000b\n.txt', 'C_Windows_a_b_.txt'],
    ['.htaccess', 'htaccess'],
    [' .. ', 'document'],
    ['x'.repeat(500) + '.pdf', 'x'.repeat(120) + '.pdf'],
  ])('%j is kept as %j', (name, expected) => expect(safeFileName(name)).toBe(expected));
});
