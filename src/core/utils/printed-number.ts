/**
 * A number as it is wanted. Many are printed with marks between their digits, like "123.456.789-01", and typed in small letters: what doesn't
 * fit as it stands is tried without them. Nothing when it fits neither way.
 */
export function printedNumber(text: string, fits: (number: string) => boolean): string | undefined {
  const bare = text.replace(/[\s./\p{Pd}]/gu, '').toUpperCase();
  return [text, bare].find(fits);
}
