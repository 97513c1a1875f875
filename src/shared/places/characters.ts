import { inject } from '@angular/core';
import { FieldContext, SchemaPath } from '@angular/forms/signals';
import { Globals } from '@app/core/globals/globals';
import { compilePattern } from '@app/core/utils/pattern';
import { validateEmojiInput } from '@app/core/utils/string-util';
import { Problem, rule } from '@app/ui/forms/rules';

// Each of these patterns describes one allowed character.
export const LATIN_IN_QUOTES = /^[A-Za-z\d*#.,-]$/;
export const LATIN_IN_ADDRESSES = /^[A-Za-z\d*#.,()+/-]$/;

export const REFUSED_CHARACTERS = 'field_refusedCharacters';

/** The characters that a country's setting "ULVO_NON_ASCII_INPUT" allows; nothing when it is empty or broken. */
export function ownCharacters(setting: string | undefined): RegExp | undefined {
  return setting ? compilePattern(`^(?:${setting})$`) : undefined;
}

/** For free text, like address lines: the country's own characters, or else ASCII and the accented Latin letters. */
export const freeTextCharacters = (setting: string | undefined): RegExp => ownCharacters(setting) ?? /^[ -~À-ɏ]$/;

const LETTERS: Record<string, string> = { ß: 'ss', æ: 'ae', œ: 'oe', ø: 'o', ł: 'l', đ: 'd', ı: 'i' };

/** A name of a place as plain letters: "Forlì" and "Łódź" are "Forli" and "Lodz". Other scripts stay. */
export function withoutAccents(text: string): string {
  const plain = text.replace(/[ßæœøłđı]/gi, (letter) => {
    const latin = LETTERS[letter.toLowerCase()];
    return letter === letter.toLowerCase() ? latin : latin.toUpperCase();
  });
  return plain
    .normalize('NFD')
    .replace(/(?<=[A-Za-z]\p{Mn}*)\p{Mn}/gu, '')
    .normalize();
}

/** How the reference data may write a name: "Köln" as "Koeln", "Koln" or just so. */
export function spellingsOf(text: string): string[] {
  const written = text.normalize().replace(/[äöü]/gi, (vowel) => withoutAccents(vowel) + 'e');
  return [...new Set([withoutAccents(written), withoutAccents(text), text])];
}

/** Whether a text has allowed characters only. White space doesn't count, and emojis never pass. */
export function validateInputEntry(text: string, allowed: RegExp): boolean {
  const characters = text.replace(/\s/g, '').split('');
  return characters.length > 0 && characters.every((character) => allowed.test(character)) && !validateEmojiInput(text);
}

/** Names the characters of a text that aren't allowed. White space doesn't count. */
export function refusedIn(text: string, isAllowed: (character: string) => boolean): Problem | undefined {
  const refused = [...new Set(text.replace(/[\s\u200d\ufe0f]/g, ''))].filter((character) => !isAllowed(character));
  return refused.length ? { label: REFUSED_CHARACTERS, params: { characters: refused.join(', ') } } : undefined;
}

/** The rule for what people write in their own words. */
export function freeText(path: SchemaPath<string>, { when = () => true }: { when?: (field: FieldContext<string>) => boolean } = {}): void {
  const { generalSettings } = inject(Globals);
  const isAllowed = (character: string) => validateInputEntry(character, freeTextCharacters(generalSettings().ULVONonASCIIInput));
  rule(path, (text, field) => when(field) && refusedIn(text, isAllowed));
}
