const WILDCARDS: Record<string, string> = { '%': '*', _: '?' };

/** Latin, Greek and Cyrillic letters. */
const LETTERS = [
  [0x41, 0x52f],
  [0x1e00, 0x1fff],
] as const;
const STROKED: Record<string, string> = { ø: 'o', ł: 'l', đ: 'd', ı: 'i' };

/** Each letter with all its accents and cases, as GLOB lists characters: "e" is "EeÈ-Ëè-ëĒ-ě" and some more. */
let variants: Map<string, string> | undefined;

/**
 * A pattern for GLOB that finds the text anywhere, in any letter case, with or without accents; "%" stands for any characters, "_" for one.
 * LIKE would ignore the case of A to Z only: to it, "LIÈGE" isn't in "Rue de Liège".
 */
export function containing(text: string): string {
  variants ??= findVariants();
  return `*${Array.from(text.normalize(), (character) => WILDCARDS[character] ?? inAnyForm(character)).join('')}*`;
}

function inAnyForm(character: string): string {
  const forms = variants?.get(plain(character));
  if (forms) return `[${forms}]`;
  return '*?['.includes(character) ? `[${character}]` : character;
}

function plain(character: string): string {
  const [letter] = character.normalize('NFD').toLowerCase();
  return STROKED[letter] ?? letter;
}

function findVariants(): Map<string, string> {
  const runs = new Map<string, [first: number, last: number][]>();
  for (const [from, to] of LETTERS)
    for (let code = from; code <= to; code++) {
      const character = String.fromCharCode(code);
      if (!/\p{L}/u.test(character)) continue;
      const of = runs.get(plain(character)) ?? [];
      const last = of.at(-1);
      if (last?.[1] === code - 1) last[1] = code;
      else of.push([code, code]);
      runs.set(plain(character), of);
    }
  const listed = ([first, last]: [number, number]) =>
    first === last ? String.fromCharCode(first) : String.fromCharCode(first, 0x2d, last);
  return new Map([...runs].map(([letter, of]) => [letter, of.map(listed).join('')]));
}
