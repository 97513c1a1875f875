/*
 * Checks a table of edits, row by row, for what the field shows afterwards, and then the limit
 * with both separators.
 */
import { checkMaxError, NumericRules, numericText } from './numeric-input';

const DOT = { decimals: 2 };
const COMMA = { decimals: 2, comma: true };

describe('a number field', () => {
  it.each<[rules: NumericRules, before: string, text: string, shown: string]>([
    [DOT, '12.', '12.5', '12.5'],
    [DOT, '12.55', '12.555', '12.55'],
    [DOT, '1.5', '1.5.', '1.5'],
    [DOT, '1', '1-', '1'],
    [DOT, '1', '1 ', '1'],
    [DOT, '', ' 1 200.50 ', '1200.50'],
    [DOT, '', '.', '.'],
    [DOT, '12', '', ''],
    [DOT, '0', '05', '5'],
    [DOT, '0', '0.', '0.'],
    [DOT, '0.5', '00.50', '0.5'],
    [DOT, '3', '3,', '3'],
    [DOT, '3', '1,234.50', '3'],
    [DOT, '3', '12 kg', '3'],
    [COMMA, '3', '3.', '3'],
    [COMMA, '3', '3,', '3,'],
    [COMMA, '12,5', '012,5', '12,5'],
    [COMMA, '3', '3x', '3'],
    [{ ...COMMA, overwriteDecimal: true }, '3', '3.', '3,'],
    [{ ...COMMA, overwriteDecimal: true }, '3,5', '3,5.', '3,5'],
    [{ ...DOT, overwriteDecimal: true }, '', '2,5', '2.5'],
    [{ decimals: 0 }, '7', '7.', '7'],
    [{ decimals: 0 }, '047', '0479', '0479'],
    [COMMA, '2.50', '2.5', '2.5'],
    [COMMA, '2.5', '2.55', '2.5'],
  ])('%o: "%s" edited to "%s" shows "%s"', (rules, before, text, shown) => {
    // The last two rows start from a text that breaks the comma rule. 2.50 to 2.5 is still wrong
    // but shorter, so it may stand; 2.5 to 2.55 is longer, so the text before comes back.
    expect(numericText(text, before, rules)).toBe(shown);
  });

  it('knows its limit in either notation', () => {
    // An empty text counts as 0, and 70 itself isn't above 70. The comma is read as a point, so
    // 70,5 is 70.5 and too much.
    expect([checkMaxError('', 70), checkMaxError('70', 70), checkMaxError('70,5', 70), checkMaxError('70.5', 70)]).toEqual([
      false,
      false,
      true,
      true,
    ]);
  });
});
