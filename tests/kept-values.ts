import type { Page } from '@playwright/test';
import { parsePhoneNumberWithError } from 'libphonenumber-js';
import { findUser, tokensFor } from '../carrier/state/users.ts';
import type { State } from '../carrier/state/state.ts';
import settings from '../settings/local.json' with { type: 'json' };

type Values = Record<string, unknown>;

export interface Owner {
  /** Where a guest is; a user is where they live. */
  country?: string;
  /** What the owner reads, by the backend's code; English unless told. */
  language?: string;
  /** The e-mail address of who is signed in. */
  user?: string;
}

/**
 * Gives a new phone the key-value store of somebody who has agreed to the terms, and maybe signed in. It has no tables, so the app
 * fills them from the journey's own carrier when it starts: that takes half as long as the way through the terms and the sign-in.
 */
export async function handTo(phone: Page, state: State, { country = 'BE', language = 'en', user }: Owner): Promise<void> {
  const values = {
    DATABASE_VERSION: 52,
    USER_AGREED_TERMS_v4: true,
    APP_USER: { userCountryCd: country, userLanguageCode: language },
    ...(user && (await signedIn(state, user, language))),
  };
  await phone.addInitScript((first: Values) => {
    if (window !== top) return;
    const request = indexedDB.open('key-value-store', 1);
    request.onupgradeneeded = () => {
      const store = request.result.createObjectStore('values');
      for (const [key, value] of Object.entries(first)) store.put(JSON.stringify(value), key);
    };
  }, values);
}

async function signedIn(state: State, email: string, languageCd: string): Promise<Values> {
  const user = findUser(state, email);
  if (!user) throw new Error(`The carrier doesn't know ${email}`);
  user.settings.languageCd = languageCd;
  const { notifyShipment, notifyPromotion, notifyInfo } = user.settings;
  const tokens = await tokensFor(state, user);
  return {
    USER_ALREADY_LOGIN_v4: true,
    APP_USER: {
      userId: user._id,
      userEmail: user.email,
      userMobileNo: user.mobilePhoneNo,
      userFirstName: user.firstNm,
      userLastName: user.lastNm,
      userCountryCd: user.countryCd,
      userInternationalDailInNo: `+${parsePhoneNumberWithError(user.mobilePhoneNo).countryCallingCode}`,
      userLanguageCode: languageCd,
      notifyShipment,
      notifyPromotion,
      notifyInfo,
    },
    // The app moves tokens that it finds here into its secure store.
    SECURE_DATA: {
      provider: settings.provider,
      clientId: tokens.client_id,
      accessToken: tokens.access_token,
      refreshToken: tokens.refresh_token,
      accessTokenExpiry: tokens.expires_in,
    },
  };
}

/** What stands in the app's key-value store; with a `replacement`, that stands there afterwards. */
export function keptValue<T>(phone: Page, key: string, replacement?: T): Promise<T | undefined> {
  return phone.evaluate(
    async ([name, text]) => {
      const answer = <R>(request: IDBRequest<R>) => new Promise<R>((resolve) => (request.onsuccess = () => resolve(request.result)));
      const database = await answer(indexedDB.open('key-value-store', 1));
      if (text) database.transaction('values', 'readwrite').objectStore('values').put(text, name);
      const kept = (await answer(database.transaction('values').objectStore('values').get(name))) as string | undefined;
      return kept === undefined ? undefined : (JSON.parse(kept) as T);
    },
    [key, JSON.stringify(replacement) as string | undefined] as const,
  );
}
