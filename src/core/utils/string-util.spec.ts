/*
 * Checks the helpers for texts of forms: what passes as an e-mail address, phone number, password
 * or printable text, and how names, digits and amounts are rewritten. The checks don't all answer
 * in the same direction: validateEmail, validateEmailPhone and validateNonASCIIInput give true for
 * good input, validatePassword for bad. The amounts are tested as texts, because the fields feed
 * their own formatted output back in.
 */
import * as StringUtil from './string-util';

describe('texts of forms', () => {
  it.each([
    ['jean-pierre@trevik.example', true],
    ["o'neil.x+tag@a1.trevik.example", true],
    ['a..b@trevik.example', false],
    ['.a@trevik.example', false],
    ['a@b@trevik.example', false],
    ['@trevik.example', false],
    ['a@trevik', false],
    ['a@trevik.c0m', false],
    ['a b@trevik.example', false],
    ['a@-trevik.example', false],
    [undefined, false],
  ])('takes the e-mail address %s: %s', (text, expected) => {
    expect(StringUtil.validateEmail(text)).toBe(expected);
  });

  // A phone number is digits with at most one plus in front, so a lone "+" and a number with a
  // space both fail.
  it('takes a phone number in place of an e-mail address', () => {
    const texts = ['+32470123456', '0470123456', '+', '0470 12', 'jean-pierre@trevik.example'];
    expect(texts.map((text) => StringUtil.validateEmailPhone(text))).toEqual([true, true, false, false, true]);
  });

  // The allowed characters run from "!" to "~", which shuts out the space, é and the emoji. A
  // missing password counts as an empty one and is refused too.
  it.each(['Abcdef1', 'abcdefg1!', 'ABCDEFG1!', 'Abcdefgh!', 'Abcdefg12', 'Abcdef 1!', 'Abcdéf1!', 'Abcdef1!😀', undefined])(
    'refuses the password %s',
    (password) => expect(StringUtil.validatePassword(password)).toBe(true),
  );

  it('accepts a password with all that it needs', () => expect(StringUtil.validatePassword('Abcdef1_')).toBe(false));

  it('writes names as their owners do, unless a system has flattened them', () => {
    const names = ["Mary O'Hara", 'McDonald van der Berg GmbH', 'UNITED KINGDOM', 'ann peeters', undefined];
    expect(names.map((name) => StringUtil.transformTitleCase(name))).toEqual([
      "Mary O'Hara",
      'McDonald van der Berg GmbH',
      'United Kingdom',
      'Ann Peeters',
      '',
    ]);
  });

  // The zeros of these rows have codes that divide by 16, so the remainder is the digit: ٣ is
  // 1635, and 1635 % 16 = 3.
  it('reads the digits of other keyboards', () => {
    expect(StringUtil.latinDigits('٠١٢٣٤٥٦٧٨٩ ۰۱۲۳۴۵۶۷۸۹ ０１２３４５６７８９ 42')).toBe('0123456789 0123456789 0123456789 42');
  });

  // "×" lies between À and ÿ and passes; "Ł" comes after ÿ and the tab before the space, so both
  // fail.
  it('knows what a label can print', () => {
    expect(['', 'Zoë × 2', 'Łódź', 'Αθήνα', 'a\tb'].map((text) => StringUtil.validateNonASCIIInput(text))).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]);
  });

  // The text "0" stays, but the number 0 is falsy and gives an empty text. In "1234." nothing
  // follows the point, so the point is dropped.
  it.each([
    ['1234567.5', false, '1,234,567.5'],
    ['1234567,5', true, '1.234.567,5'],
    ['1.234.567,5', true, '1.234.567,5'],
    ['1234.', false, '1,234'],
    ['.5', false, '0.5'],
    ['000123', false, '123'],
    ['0', false, '0'],
    ['', false, ''],
    [0, false, ''],
  ])('writes the number %s (comma mode %s) as "%s"', (value, commaMode, expected) => {
    expect(StringUtil.format(value, commaMode)).toBe(expected);
  });

  // Each text is the field just after a key. "0.123" has the digits 123 and becomes "1.23";
  // "1,234.5", with its last digit deleted, has 12345 and becomes "123.45".
  it('moves the digits of an amount in from the right, and out again', () => {
    const typed = ['0.00', '0.001', '0.012', '0.123', '1.234', '12.3456', '1,234.5', '0.0', ''];
    // The arrow function is needed: given formatCurrency itself, map would pass the index as the
    // number of decimals.
    expect(typed.map((text) => StringUtil.formatCurrency(text))).toEqual([
      '0.00',
      '0.01',
      '0.12',
      '1.23',
      '12.34',
      '1,234.56',
      '123.45',
      '0.00',
      '0.00',
    ]);
    expect(['0', '012345', '', '1,234'].map(StringUtil.formatWholeNumber)).toEqual(['0', '12,345', '0', '1,234']);
  });
});
