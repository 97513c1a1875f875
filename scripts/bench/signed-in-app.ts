import type { BrowserContext, Page } from '@playwright/test';
import type { State } from '../../carrier/state/state.ts';
import { openSession } from '../../carrier/state/sessions.ts';
import { findUser } from '../../carrier/state/users.ts';
import { openAppPage } from './app-page.ts';

const PAGE_SCRIPT = `
  import '@angular/compiler';
  import { createApplication } from '@angular/platform-browser';
  import { provideTranslateService } from '@ngx-translate/core';
  import { Globals } from './src/core/globals/globals';
  import { KeyValues, SecretKeyValues } from './src/core/globals/key-values';
  import { DeviceInfo } from './src/platform/device-info';
  import { KeyValueStore } from './src/platform/key-value-store';
  import { SecureStore } from './src/platform/secure-store';
  import { SecurityService } from './src/services/security.service';
  import { DataSyncService } from './src/services/sync/data-sync.service';
  import { DatabasePatching } from './src/shell/start-up/database-patching';

  const { injector } = await createApplication({
    providers: [
      provideTranslateService(),
      { provide: KeyValues, useExisting: KeyValueStore },
      { provide: SecretKeyValues, useExisting: SecureStore },
    ],
  });
  await injector.get(DeviceInfo).load();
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
  const user = findUser(carrier.state, email);
  if (!user) throw new Error(`The carrier doesn't know ${email}`);
  const page = await openAppPage(browser, carrier.url, PAGE_SCRIPT);
  const tokens = await openSession(carrier.state, { user });
  await page.evaluate(([userId, reply]) => signIn(userId, reply), [user._id, tokens] as const);
  await browser.unrouteAll();
  await page.goto(carrier.url);
  return page;
}
