/*
 * Measures how long the app's own code takes for a first sync, apart from the time spent on
 * requests. A carrier with thousands of shipments for one user is served locally, and a page with
 * only the app's services syncs against it, first as a guest and then signed in. The page times
 * several rounds and hands back the best of each kind.
 */
import { createCarrier } from '../../carrier/carrier.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { openSession } from '../../carrier/state/sessions.ts';
import { addInbound } from '../../carrier/state/shipments.ts';
import { findUser } from '../../carrier/state/users.ts';
import { openAppPage, STARTED_APP } from './app-page.ts';
import type { Measure } from './measure.ts';

const SHIPMENTS = 5_000;
const ROUNDS = 3;

const PAGE_SCRIPT = `${STARTED_APP}
  import { Globals } from './src/core/globals/globals';
  import { SecurityService } from './src/services/session/security.service';
  import { DataSyncService } from './src/services/sync/data-sync.service';
  import { InitDao } from './src/storage/dao/init.dao';
  globalThis.app = {
    globals: injector.get(Globals),
    security: injector.get(SecurityService),
    sync: injector.get(DataSyncService),
    tables: injector.get(InitDao),
  };
`;

declare global {
  /** Parts of the app, inside the page. */
  const app: {
    globals: { setUser(changes: object): void };
    security: { keepTokens(reply: object): void; loginUser(): Promise<void>; logoutUser(): Promise<void> };
    sync: { init(): Promise<void>; periodicSync(): Promise<void> };
    tables: { dropAllTables(): Promise<unknown>; createTables(): Promise<unknown> };
  };
}

export const measure: Measure = {
  title: 'The first sync, and what the app itself takes of it beside the network and the carrier',
  async run(browser) {
    // Nobody has a notification for each of so many shipments, and the receipts for them would hide what is measured.
    const carrier = createCarrier({ operations: { 'notifications/shipmentNotifications': () => [] } });
    const ann = findUser(carrier.state, 'ann@trevik.example');
    if (!ann) throw new Error('The carrier knows nobody to sign in');
    // The shipments have to be in the carrier's state before the page syncs, or the signed-in sync
    // would have little to fetch.
    addInbound(carrier.state, ann._id, SHIPMENTS);
    // Opens the session directly in the carrier's state, so no sign-in form or request is needed;
    // the page is just handed the tokens.
    const tokens = await openSession(carrier.state, { user: ann });
    const { url, close } = await serveCarrier(carrier);
    try {
      const page = await openAppPage(browser, url, PAGE_SCRIPT);
      // The function is sent to the page as source text, so it can't see this module's constants
      // and gets all it needs through this one argument.
      const best = await page.evaluate(firstSyncs, { userId: ann._id, tokens, rounds: ROUNDS });
      return [
        { what: 'all reference data, for a guest', ...best.guest },
        { what: `${SHIPMENTS.toLocaleString('en')} shipments and the country's data, after a sign-in`, ...best.user },
      ];
    } finally {
      // Stops the server even when the measurement fails.
      close();
    }
  },
};

/** Runs in the page. */
async function firstSyncs({ userId, tokens, rounds }: { userId: string; tokens: object; rounds: number }) {
  // Any first round beats infinity. Sharing the object is harmless, as a better result replaces it
  // and doesn't change it.
  const nothing = { app: Infinity, network: Infinity };
  const best = { guest: nothing, user: nothing };
  let network = 0;
  const send = globalThis.fetch;
  // Wraps the page's `fetch` to add up the time of the requests. The body is read in full here, so
  // that the download counts as network; the app then gets a new response with the same body,
  // status and headers.
  globalThis.fetch = async (...request) => {
    const start = performance.now();
    const response = await send(...request);
    const body = await response.blob();
    network += performance.now() - start;
    return new Response(body, response);
  };
  const time = async (who: keyof typeof best) => {
    network = 0;
    const start = performance.now();
    await app.sync.init();
    // A sync of 900 ms with 400 ms of requests leaves 500 ms for the app.
    const share = performance.now() - start - network;
    // Both figures are kept from the same round, the one with the smallest share for the app, so
    // they belong together.
    if (share < best[who].app) best[who] = { app: share, network };
  };

  for (let round = 0; round < rounds; round++) {
    // Fresh tables make each round a first sync again, instead of one that finds the data of the
    // round before.
    await app.tables.dropAllTables();
    await app.tables.createTables();
    app.globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });
    await time('guest');
    app.globals.setUser({ userId });
    app.security.keepTokens(tokens);
    await app.security.loginUser();
    await time('user');
    // Not part of the timing, which ended with the line above.
    await app.sync.periodicSync();
    await app.security.logoutUser();
  }
  return best;
}
