import * as StringUtil from './string-util';

export interface PasswordRule {
  /** A label key. */
  label: string;
  isMet: boolean;
}

export interface PasswordStrength {
  rules: readonly PasswordRule[];
  /** Whether the password may be sent: it meets the rules and holds nothing but letters, digits and signs of ASCII. */
  allRulesMatched: boolean;
}

/** A backslash is allowed, but isn't the sign that is asked for. */
const SYMBOL = /[!-/:-@[\]-`{-~]/;

export function checkPasswordStrength(password: string): PasswordStrength {
  // phones write quotes of their own
  const text = StringUtil.iosSplCharsConversion(password);
  const rules: PasswordRule[] = [
    { label: 'password_atLeastChars', isMet: text.length >= 8 },
    { label: 'password_upperlowerCase', isMet: /[a-z]/.test(text) && /[A-Z]/.test(text) },
    { label: 'password_symbolNumber', isMet: SYMBOL.test(text) && /\d/.test(text) },
    { label: 'password_spaceNotAllowed', isMet: !/\s/.test(text) },
  ];
  return { rules, allRulesMatched: rules.every(({ isMet }) => isMet) && !StringUtil.validatePassword(text) };
}
