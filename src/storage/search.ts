const WILDCARDS: Record<string, string> = { '%': '*', _: '?' };

/**
 * A pattern for GLOB that finds the text anywhere, in any letter case; "%" stands for any characters, "_" for one.
 * LIKE would ignore the case of A to Z only: to it, "LIÈGE" isn't in "Rue de Liège".
 */
export function containing(text: string): string {
  return `*${Array.from(text, (character) => WILDCARDS[character] ?? inAnyCase(character)).join('')}*`;
}

function inAnyCase(character: string): string {
  const forms = [character.toLowerCase(), character.toUpperCase()];
  const hasCase = forms[0] !== forms[1] && forms.every((form) => form.length === character.length);
  if (hasCase) return `[${forms.join('')}]`;
  return '*?['.includes(character) ? `[${character}]` : character;
}
