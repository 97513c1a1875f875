/*
 * Builds the users that a state begins with from short rows: common defaults first, then whatever
 * the row sets specially. Each call makes new user objects, with times taken from the clock of the
 * state.
 */
import { hashed } from '../passwords.ts';
import type { State } from './state.ts';
import type { User } from './user.ts';

const DAY = 24 * 3600_000;

/** The password of all who are there from the start. */
const PASSWORD = 'Trevik-2026';

/**
 * The name must be two words with one space between, since it is split there and a third word
 * would be dropped. `special` replaces whole fields, so `consent: {}` leaves no answers at all
 * rather than the defaults.
 */
type Row = [email: string, mobilePhoneNo: string, name: string, countryCd: string, languageCd: string, special?: Partial<User>];

/** Those who are there from the start; an e-mail address that holds no name tells what its owner stands for. */
export function people(state: State): User[] {
  // The links depend on it: one is good for another day, the other ended a day ago.
  const now = state.now().getTime();
  const rows: Row[] = [
    ['ann@trevik.example', '+32470111111', 'Ann Peeters', 'BE', 'en', { billing: 'open' }],
    ['lukas@trevik.example', '+4915112222222', 'Lukas Weber', 'DE', 'de', { billing: 'empty' }],
    ['jiwoo@trevik.example', '+821033333333', 'Jiwoo Kim', 'KR', 'en', { consent: {} }],
    ['sofia@trevik.example', '+525544444444', 'Sofía Hernández', 'MX', 'en'],
    ['unverified@trevik.example', '+31655555555', 'Nora Bakker', 'NL', 'en', { link: { token: 'nora', expires: now + DAY, mistakes: 0 } }],
    ['outdated@trevik.example', '+31644444444', 'Daan Visser', 'NL', 'en', { link: { token: 'daan', expires: now - DAY, mistakes: 0 } }],
    ['blocked@trevik.example', '+32470777777', 'Bart Maes', 'BE', 'en', { blockedUntil: Infinity, billing: 'open' }],
    ['renew@trevik.example', '+32470888888', 'Eva Claes', 'BE', 'en', { hasExpiredPassword: true }],
    ['notadmitted@trevik.example', '+32470999999', 'Noah Jacobs', 'BE', 'en', { isNotAdmitted: true }],
    ['faraway@trevik.example', '+64211111111', 'Ruby Walker', 'NZ', 'en'],
  ];
  // Hashed once, so all of them share the same hash, each in a list of their own.
  const password = hashed(PASSWORD);
  // The `_id` is the place in the list, padded to 24 characters: the first row ends in 01, the
  // tenth in 10. Inserting a row in the middle changes the ids of those after it.
  return rows.map(([email, mobilePhoneNo, name, countryCd, languageCd, special], index) => ({
    _id: String(index + 1).padStart(24, '0'),
    email,
    mobilePhoneNo,
    firstNm: name.split(' ')[0],
    lastNm: name.split(' ')[1],
    countryCd,
    settings: { languageCd, notifyShipment: 'Y', notifyPromotion: 'N', notifyInfo: 'Y' },
    consent: { privacyConsent: 'Y', marketingConsent: 'N', advertisingConsent: 'N' },
    passwords: [password],
    mistakes: 0,
    blockedUntil: 0,
    ...special,
  }));
}
