/*
 * Opens the app for a user who is already signed in, without passing through the sign-in form. A
 * first page runs `signIn`, which calls the app's own services with tokens from the carrier; the
 * app is then loaded from the same address in the same browser profile, where it finds what they
 * stored.
 */
import type { BrowserContext, Page } from '@playwright/test';
import type { State } from '../../carrier/state/state.ts';
import { openSession } from '../../carrier/state/sessions.ts';
import { findUser } from '../../carrier/state/users.ts';
import { openAppPage, STARTED_APP } from './app-page.ts';

const PAGE_SCRIPT = `${STARTED_APP}
  import { Globals } from './src/core/globals/globals';
  import { SecurityService } from './src/services/session/security.service';
  import { DataSyncService } from './src/services/sync/data-sync.service';
  import { DatabasePatching } from './src/shell/start-up/database-patching';
  globalThis.signIn = async (userId, tokens) => {
    await injector.get(DatabasePatching).checkForDbPatching();
    const globals = injector.get(Globals);
    globals.isGuest.set(false);
    globals.setUser({ userId, userCountryCd: 'BE', userLanguageCode: 'en' });
    const security = injector.get(SecurityService);
    security.keepTokens(tokens);
    await Promise.all([security.loginUser(), security.setUserAgreedTerms()]);
    await injector.get(DataSyncService).init();
  };
`;

declare global {
  /** Inside the page: what the first start, a sign-in and the first sync leave on the phone. */
  const signIn: (userId: string, tokens: object) => Promise<void>;
}

/** The built app, started again by somebody who has used it before. */
export async function openSignedInApp(browser: BrowserContext, carrier: { state: State; url: string }, email: string): Promise<Page> {
  // Checked first, so an unknown address fails before a page is opened.
  const user = findUser(carrier.state, email);
  if (!user) throw new Error(`The carrier doesn't know ${email}`);
  const page = await openAppPage(browser, carrier.url, PAGE_SCRIPT);
  const tokens = await openSession(carrier.state, { user });
  await page.evaluate(([userId, reply]) => signIn(userId, reply), [user._id, tokens] as const);
  // Takes off the routes set on this context, also those of a caller, so that the carrier itself
  // answers the next load.
  await browser.unrouteAll();
  await page.goto(carrier.url);
  return page;
}
