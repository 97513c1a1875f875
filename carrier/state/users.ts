import { hashed, matches } from '../passwords.ts';
import { refuse } from '../refusals.ts';
import { people } from './people.ts';
import { openSession, refuseToken, type TokenReply } from './sessions.ts';
import { kept, newId, type State } from './state.ts';
import type { Consent, User } from './user.ts';

export type { Consent, User } from './user.ts';

export type NewUser = Partial<Pick<User, '_id'>> &
  Pick<User, 'email' | 'mobilePhoneNo' | 'firstNm' | 'lastNm' | 'countryCd'> & {
    languageCd: string;
    password: string;
    consent?: Consent | null;
  };

const MOST_MISTAKES = 5;
const BLOCKED_FOR = 10 * 60_000;

/** Everybody with an account, by `_id`. */
export const users = kept((state) => new Map(people(state).map((user) => [user._id, user])));

export function addUser(state: State, { languageCd, password, consent, ...person }: NewUser): User {
  const user: User = {
    _id: newId(),
    ...person,
    email: person.email.toLowerCase(),
    settings: { languageCd, notifyShipment: 'Y', notifyPromotion: 'N', notifyInfo: 'Y' },
    consent: consent ?? {},
    passwords: [hashed(password)],
    mistakes: 0,
    blockedUntil: 0,
  };
  users(state).set(user._id, user);
  return user;
}

/** Finds people by e-mail address or mobile number. */
export function findUser(state: State, emailOrNumber = ''): User | undefined {
  const wanted = emailOrNumber.trim().toLowerCase();
  return [...users(state).values()].find(({ email, mobilePhoneNo }) => wanted === email || wanted === mobilePhoneNo);
}

/** The account of a signed-in user, unless it has been deleted. */
export const accountOf = (state: State, { _id }: { _id: string }): User => users(state).get(_id) ?? refuseToken('invalid_token');

export const tokensFor = (state: State, { _id, mobilePhoneNo }: User): Promise<TokenReply> =>
  openSession(state, { user: { _id, mobilePhoneNo } });

/** Whoever has this name and password; refuses everybody else, and for a while after too many mistakes. */
export function authenticate(state: State, emailOrNumber: string, password: string): User {
  const user = findUser(state, emailOrNumber) ?? refuse('invalid_grant');
  const now = state.now().getTime();
  if (user.blockedUntil > now) refuse('temporary_blocked');
  if (hasPassword(user, password)) {
    user.mistakes = 0;
    return user;
  }
  if (++user.mistakes < MOST_MISTAKES) refuse('invalid_grant');
  user.mistakes = 0;
  user.blockedUntil = now + BLOCKED_FOR;
  return refuse('max_attempts_reached');
}

export const hasPassword = (user: User, password: string): boolean => matches(password, user.passwords[0]);

/** False when the user has had this password before. */
export function changePassword(user: User, password: string): boolean {
  if (user.passwords.some((former) => matches(password, former))) return false;
  user.passwords.unshift(hashed(password));
  user.hasExpiredPassword = false;
  return true;
}

/** What the app is told about its user. */
export function userRecord({ _id, email, mobilePhoneNo, firstNm, lastNm, countryCd, settings }: User) {
  const { languageCd, notifyShipment, notifyPromotion, notifyInfo } = settings;
  return { _id, email, mobilePhoneNo, firstNm, lastNm, countryCd, languageCd, notifyShipment, notifyPromotion, notifyInfo };
}
