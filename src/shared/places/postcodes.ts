import { PostcodeFormat } from '@app/core/records/postcode-format';

// In a format, a letter stands for any letter and a digit for any digit: "A9A 9A9".
type Formats = readonly PostcodeFormat[];

/** Whether a postcode has one of the formats whose significant characters fit into `length`. A country without formats takes any. */
export function hasFormat(postcode: string, formats: Formats, length = Infinity): boolean {
  const fits = ({ ZipFmtCd, SgnfChar }: PostcodeFormat) =>
    Number(SgnfChar ?? 0) <= length && postcode.length === ZipFmtCd.length && beginsFormat(postcode, ZipFmtCd);
  return !formats.length || formats.some(fits);
}

export const allFormats = (formats: Formats): string => formats.map(({ ZipFmtCd }) => ZipFmtCd).join(', ');

/** The formats that the postcode could be the beginning of, or else all. */
export function likelyFormats(postcode: string, formats: Formats): string {
  return allFormats(formats.filter(({ ZipFmtCd }) => beginsFormat(postcode, ZipFmtCd))) || allFormats(formats);
}

/**
 * A typed postcode with the blanks of the first known one that has its shape: "K1A0B1" and "K1A" make "K1A 0B1". Without one, a blank that no
 * format has goes: "400 001" isn't known in India, but "400001" is.
 */
export function spacedLike(typed: string, known: readonly string[], formats: Formats): string {
  const model = known.find((postcode) => linesUp(bare(postcode), bare(typed)));
  if (model) return chooseByFormats(typed, model + bare(typed).replace(bare(model), ''), formats);
  return hasFormat(typed, formats) || !hasFormat(bare(typed), formats) ? typed : bare(typed);
}

/** The postcode after a pick. The reference data may know only its first part, so a whole typed one stays. */
export function postcodeToKeep(typed: string, picked: string, formats: Formats): string {
  const spaced = spacedLike(typed.trimEnd(), [picked], formats);
  const format = formats.find(({ ZipFmtCd }) => linesUp(spaced, ZipFmtCd));
  return format && spaced.length >= format.ZipFmtCd.length && linesUp(picked.trimEnd(), spaced) ? spaced : picked;
}

/** The first format that takes one of the two, or has a blank to give, decides. */
function chooseByFormats(typed: string, rebuilt: string, formats: Formats): string {
  for (const { ZipFmtCd } of formats) {
    if (linesUp(rebuilt, ZipFmtCd)) return rebuilt;
    if (linesUp(typed, ZipFmtCd)) return typed;
    const blank = ZipFmtCd.indexOf(' ');
    if (blank > 0 && !rebuilt.includes(' ')) return `${rebuilt.slice(0, blank)} ${rebuilt.slice(blank)}`;
  }
  return typed;
}

/** Where the format has neither letter nor digit, any character will do. */
function beginsFormat(postcode: string, format: string): boolean {
  return everyPair(postcode, format, (own, wanted) => !kindOf(wanted) || kindOf(own) === kindOf(wanted));
}

/** Each letter of the text faces a letter and each digit a digit, or the "*" that stands for either. */
function linesUp(text: string, other: string): boolean {
  return everyPair(text, other, (own, faced) => !kindOf(own) || faced === '*' || kindOf(own) === kindOf(faced));
}

function everyPair(text: string, other: string, fit: (own: string, faced: string) => boolean): boolean {
  return !!text && text.length <= other.length && text.split('').every((character, index) => fit(character, other[index]));
}

function kindOf(character: string): 'letter' | 'digit' | undefined {
  if (/[A-Za-z]/.test(character)) return 'letter';
  return /\d/.test(character) ? 'digit' : undefined;
}

const bare = (postcode: string): string => postcode.replace(/\s/g, '');
