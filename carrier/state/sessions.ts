import { errors, jwtVerify, SignJWT } from 'jose';
import { refuse } from '../refusals.ts';
import { kept, newId, type State } from './state.ts';

/** For whom a token was issued: a signed-in user, or a guest who proved a mobile number. */
export interface Holder {
  user?: { _id: string; mobilePhoneNo: string };
  guest?: { mobilePhoneNo: string };
}

/** The sign-in of one device. */
export interface Session extends Holder {
  clientId: string;
}

export interface TokenReply {
  access_token: string;
  refresh_token: string;
  client_id: string;
  expires_in: number;
}

type Use = 'access' | 'refresh';

/** Longer than the hour that the most careful caller wants to have left. */
const SECONDS: Record<Use, number> = { access: 2 * 3600, refresh: 30 * 24 * 3600 };

const secret = kept(() => crypto.getRandomValues(new Uint8Array(32)));

/** Open sessions by client id. */
export const sessions = kept(() => new Map<string, Holder>());

export async function openSession(state: State, holder: Holder): Promise<TokenReply> {
  const clientId = newId();
  sessions(state).set(clientId, holder);
  return {
    access_token: await sign(state, clientId, 'access'),
    refresh_token: await sign(state, clientId, 'refresh'),
    client_id: clientId,
    expires_in: SECONDS.access,
  };
}

/** A new access token for an open session; the refresh token stays good. That a session has ended is said in words that the app doesn't know. */
export async function renewAccess(state: State, refreshToken: string | undefined): Promise<Pick<TokenReply, 'access_token'>> {
  const { clientId } = await readToken(state, refreshToken, 'refresh').catch(() => refuse('sign_in_again', { statusCode: 401 }));
  return { access_token: await sign(state, clientId, 'access') };
}

/** Signs out on one device. */
export const endSession = (state: State, clientId: string): boolean => sessions(state).delete(clientId);

/** Signs a user out everywhere, as after a deletion; after a new password on all devices but the one it was set on. */
export function endSessions(state: State, userId: string, but?: string): void {
  for (const [clientId, { user }] of sessions(state)) {
    if (user?._id === userId && clientId !== but) sessions(state).delete(clientId);
  }
}

/** Who holds a token; refuses a missing, expired or foreign one and one whose session has ended. */
export async function readToken(state: State, token: string | null | undefined, use: Use): Promise<Session> {
  if (!token) return refuseToken('missing_token');
  const { payload } = await jwtVerify(token, secret(state), { audience: use, currentDate: state.now() }).catch((error: unknown) =>
    refuseToken(error instanceof errors.JWTExpired ? 'token_expired' : 'invalid_token'),
  );
  const clientId = payload.sub ?? '';
  const holder = sessions(state).get(clientId) ?? refuseToken('invalid_token');
  return { ...holder, clientId };
}

export function refuseToken(message: 'missing_token' | 'token_expired' | 'invalid_token'): never {
  refuse(message, { statusCode: 500 });
}

function sign(state: State, clientId: string, use: Use): Promise<string> {
  const now = Math.floor(state.now().getTime() / 1000);
  return new SignJWT({ session_data: sessions(state).get(clientId) })
    .setProtectedHeader({ alg: 'HS256' })
    .setSubject(clientId)
    .setAudience(use)
    .setIssuedAt(now)
    .setExpirationTime(now + SECONDS[use])
    .sign(secret(state));
}
