import { randomInt } from 'node:crypto';
import { askedByCode, askedByReceiver } from '../known-inputs.ts';
import { refuse } from '../refusals.ts';
import { send } from './outbox.ts';
import { kept, type State } from './state.ts';
import { users } from './users.ts';

/** Seconds that a code is good for, as the countries' settings say. */
const LIFETIME = { sms: 300, email: 600 };

const MOST_REQUESTS = 5;
const COUNTED_FOR = 10 * 60_000;
const MOST_MISTAKES = 3;

interface OneTimeCode {
  text: string;
  expires: number;
  mistakes: number;
}

/** The code that was last sent to each number and e-mail address. */
export const oneTimeCodes = kept(() => new Map<string, OneTimeCode>());

/** Numbers and e-mail addresses whose owners proved them. */
export const proven = kept((state) => new Set([...users(state).values()].map(({ mobilePhoneNo }) => mobilePhoneNo)));

/** When each receiver was sent something. */
const requests = kept(() => new Map<string, number[]>());

/** Sends a code; the reply tells where it went. */
export function sendCode(state: State, receiver: string, hasSolvedCaptcha: boolean): { state: string; status: string; expires_in: number } {
  const lifetime = receiver.includes('@') ? LIFETIME.email : LIFETIME.sms;
  const expires = sendingExpires(state, receiver, lifetime, hasSolvedCaptcha);
  const text = String(randomInt(100_000, 1_000_000));
  oneTimeCodes(state).set(receiver.toLowerCase(), { text, expires, mistakes: 0 });
  send(state, receiver, `Your code is ${text}`);
  return { state: receiver, status: 'PIN_sent', expires_in: lifetime };
}

/** Takes the code as the proof that somebody owns the number or e-mail address, or refuses it. */
export function proveReceiver(state: State, receiver: string, text: string): void {
  const asked = askedByCode(text);
  if (asked) refuse(asked);
  const codes = oneTimeCodes(state);
  const key = receiver.toLowerCase();
  const code = codes.get(key) ?? refuse('invalid_grant');
  if (code.expires <= state.now().getTime()) refuse('pin_expired');
  if (code.text !== text) {
    if (++code.mistakes < MOST_MISTAKES) refuse('invalid_grant');
    codes.delete(key);
    refuse('max_attempts_reached');
  }
  codes.delete(key);
  proven(state).add(key);
}

/** When that which is now sent expires, after so many seconds; refuses who has been sent too much. */
export function sendingExpires(state: State, receiver: string, lifetime: number, hasSolvedCaptcha = false): number {
  const now = state.now().getTime();
  const key = receiver.toLowerCase();
  const recent = (requests(state).get(key) ?? []).filter((time) => time > now - COUNTED_FOR);
  const asked = askedByReceiver(key, recent.length);
  if (asked === 'pin_expired') lifetime = 0;
  else if (asked && !(asked === 'DRG10012' && hasSolvedCaptcha)) refuse(asked);
  if (recent.length >= MOST_REQUESTS) refuse('max_attempts_reached');
  requests(state).set(key, [...recent, now]);
  return now + lifetime * 1000;
}
