import { compilePattern } from '@app/core/utils/pattern';
import { validateEmojiInput } from '@app/core/utils/string-util';

// Each of these patterns describes one allowed character.
export const LATIN_IN_QUOTES = /^[A-Za-z\d*#.,-]$/;
export const LATIN_IN_ADDRESSES = /^[A-Za-z\d*#.,()+/-]$/;

/** The characters that a country's setting "ULVO_NON_ASCII_INPUT" allows; nothing when it is empty or broken. */
export function ownCharacters(setting: string | undefined): RegExp | undefined {
  return setting ? compilePattern(`^(?:${setting})$`) : undefined;
}

/** For free text, like address lines: the country's own characters, or else ASCII and the accented Latin letters. */
export const freeTextCharacters = (setting: string | undefined): RegExp => ownCharacters(setting) ?? /^[ -~À-ɏ]$/;

/** Whether a text has allowed characters only. White space doesn't count, and emojis never pass. */
export function validateInputEntry(text: string, allowed: RegExp): boolean {
  const characters = text.replace(/\s/g, '').split('');
  return characters.length > 0 && characters.every((character) => allowed.test(character)) && !validateEmojiInput(text);
}
