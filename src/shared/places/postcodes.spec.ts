import { validateNonASCIIInput } from '@app/core/utils/string-util';
import {
  LATIN_IN_ADDRESSES,
  LATIN_IN_QUOTES,
  ownCharacters,
  REFUSED_CHARACTERS,
  refusedIn,
  spellingsOf,
  validateInputEntry,
} from './characters';
import { hasFormat, likelyFormats, postcodeToKeep, spacedLike } from './postcodes';

const formats = (...codes: string[]) => codes.map((ZipFmtCd) => ({ CtryCd: 'XX', ZipFmtCd, SgnfChar: '3' }));
const CANADA = formats('A9A 9A9');

describe('postcodes', () => {
  it.each([
    ['K1A 0B1', true],
    ['k1a-0b1', true],
    ['K1A0B1', false],
    ['K1A 0B12', false],
    ['11A 0B1', false],
  ])('%s has the format A9A 9A9: %s', (postcode, fits) => expect(hasFormat(postcode, CANADA)).toBe(fits));

  it('takes any postcode where a country has no formats', () => expect(hasFormat('ANY', [])).toBe(true));

  it('compares the significant characters as a number', () => {
    const long = [{ CtryCd: 'XX', ZipFmtCd: '9999', SgnfChar: '10' }];
    expect([hasFormat('1234', long, 9), hasFormat('1234', long, 12)]).toEqual([false, true]);
  });

  it.each([
    ['12', '9999'],
    ['K1', 'A9A 9A9'],
    ['1A', '9999, A9A 9A9'],
  ])('names for %s the formats %s', (postcode, named) => expect(likelyFormats(postcode, formats('9999', 'A9A 9A9'))).toBe(named));

  it.each([
    ['K1A0B1', ['K1A 0B1'], CANADA, 'K1A 0B1'],
    ['K1A0B1', ['K1A'], CANADA, 'K1A 0B1'],
    ['K1A0B1', ['111', 'K1A0B1'], CANADA, 'K1A 0B1'],
    ['K1A0B1', ['111'], CANADA, 'K1A0B1'],
    ['K1A0B1', ['K1A 0B1'], [], 'K1A0B1'],
    ['1001', ['1000'], formats('9999'), '1001'],
    ['SW1A1AA', ['SW1A 1AA'], formats('A9 9AA', 'AA9A 9AA'), 'SW1A 1AA'],
    ['400 001', [], formats('999999'), '400001'],
    ['400 001', [], formats('999 999', '999999'), '400 001'],
    ['D02PN40', ['D02 PN40'], formats('A99 ****'), 'D02 PN40'],
  ])('spaces %s by %j', (typed, known, country, spaced) => expect(spacedLike(typed, known, country)).toBe(spaced));

  it.each([
    ['K1A', 'K1A 0B1', CANADA, 'K1A 0B1'],
    ['K1A0B1', 'K1A 0B1', CANADA, 'K1A 0B1'],
    ['K1A0B1', 'K1A', CANADA, 'K1A 0B1'],
    ['100', '10000', formats('99999'), '10000'],
    ['K1A0B1', 'K1A', [], 'K1A'],
  ])('keeps the whole postcode when %s was typed and %s picked', (typed, picked, country, kept) =>
    expect(postcodeToKeep(typed, picked, country)).toBe(kept),
  );
});

describe('allowed characters', () => {
  it.each([
    ['AB 12-3', LATIN_IN_QUOTES, true],
    ['Köln', LATIN_IN_QUOTES, false],
    ['  ', LATIN_IN_QUOTES, false],
    ['Frankfurt (Oder)', LATIN_IN_QUOTES, false],
    ['Frankfurt (Oder)', LATIN_IN_ADDRESSES, true],
    ['東京 1', ownCharacters('[\\u4e00-\\u9fff]|\\d'), true],
    ['東京x', ownCharacters('[\\u4e00-\\u9fff]|\\d'), false],
    ['Rome 🍕', ownCharacters('.'), false],
  ])('%s in %s: %s', (text, allowed, passes) => expect(allowed && validateInputEntry(text, allowed)).toBe(passes));

  it.each([
    ["Zoë O'Brien", undefined],
    ['Łukasz Łoś', 'Ł, ś'],
    ['Ann 👩‍💻', '👩, 💻'],
  ])('are named where %s has others', (text, characters) =>
    expect(refusedIn(text, validateNonASCIIInput)).toEqual(characters && { label: REFUSED_CHARACTERS, params: { characters } }),
  );

  it.each([
    ['Köln', ['Koeln', 'Koln', 'Köln']],
    ["L'Aquila", ["L'Aquila"]],
    ['Łódź', ['Lodz', 'Łódź']],
    ['Đà Nẵng', ['Da Nang', 'Đà Nẵng']],
    ['東京', ['東京']],
  ])('are spelled for the reference data: %s', (name, spellings) => expect(spellingsOf(name)).toEqual(spellings));

  it.each(['', '[a-'])('knows no characters from the setting "%s"', (setting) => expect(ownCharacters(setting)).toBeUndefined());
});
