import { randomInt } from 'node:crypto';
import { askedByCode } from '../known-inputs.ts';
import { refuse } from '../refusals.ts';
import { kept, newId, type State } from './state.ts';

export interface CaptchaAnswer {
  captchaText: string;
  /** Empty when no captcha was asked for. */
  token: string;
}

const LIFETIME = 5 * 60_000;
const EXPIRED = 'The refresh token has already expired. Please reregister again';

/** Without letters that look alike. */
const LETTERS = 'ABCDEFHKMNPRTUWXY';

/** The texts of the captchas that nobody has solved yet, by token. */
export const captchas = kept(() => new Map<string, { text: string; expires: number }>());

export function newCaptcha(state: State): { text: string; token: string } {
  const text = Array.from({ length: 5 }, () => LETTERS[randomInt(LETTERS.length)]).join('');
  const token = newId();
  captchas(state).set(token, { text, expires: state.now().getTime() + LIFETIME });
  return { text, token };
}

/** Refuses a wrong answer, which may be corrected; a right one is good once. */
export function checkCaptcha(state: State, { captchaText, token }: CaptchaAnswer): void {
  const asked = askedByCode(captchaText);
  if (asked) refuse(asked === 'pin_expired' ? EXPIRED : asked);
  const captcha = captchas(state).get(token);
  if (!captcha || captcha.expires <= state.now().getTime()) return refuse(EXPIRED);
  if (captcha.text !== captchaText.trim().toUpperCase()) refuse('DRG10013');
  captchas(state).delete(token);
}
