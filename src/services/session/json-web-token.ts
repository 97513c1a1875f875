import { jwtDecode, JwtPayload } from 'jwt-decode';

/** What the backend writes into an access token. */
export interface TokenPayload extends JwtPayload {
  /** For whom it was issued: a signed-in user, or a guest who proved a number. */
  session_data?: { user?: { mobilePhoneNo?: string }; guest?: { mobilePhoneNo?: string } };
}

/** The token's payload; nothing when there is no token or it can't be read. The signature is the backend's business. */
export function verifyJWTToken(token: string | null | undefined): TokenPayload | undefined {
  if (!token) return undefined;
  try {
    return jwtDecode<TokenPayload | null>(token) ?? undefined;
  } catch {
    return undefined;
  }
}
