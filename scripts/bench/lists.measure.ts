/*
 * Measures how long the app's screen is blocked while somebody works with a very long list. The
 * built app is served by a local carrier, opened as a signed-in user and slowed down once it has
 * loaded. Opening the tab, scrolling and searching are then each watched for their longest
 * uninterrupted task.
 */
import type { BrowserContext, Page } from '@playwright/test';
import { createCarrier } from '../../carrier/carrier.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { addInbound } from '../../carrier/state/shipments.ts';
import { findUser } from '../../carrier/state/users.ts';
import { buildApp } from '../build.ts';
import type { Figure, Measure } from './measure.ts';
import { openSignedInApp } from './signed-in-app.ts';

const SHIPMENTS = 5_000;
const SLOWER = 4;
const EMAIL = 'ann@trevik.example';

export const measure: Measure = {
  title: `The list of ${SHIPMENTS.toLocaleString('en')} shipments at a quarter of this machine's speed: how long the screen stands still at most`,
  async run(browser) {
    // A build named in `APP` is measured as it is; without one the app is built first.
    const app = process.env['APP']; // another build than dist/
    if (!app) await buildApp();
    const carrier = createCarrier({ app });
    const user = findUser(carrier.state, EMAIL);
    if (user) addInbound(carrier.state, user._id, SHIPMENTS);
    const { url, close } = await serveCarrier(carrier);
    try {
      const page = await openSignedInApp(browser, { state: carrier.state, url }, EMAIL);
      // Telling the backend of each notification would go on for minutes; the first failure ends it.
      await page.route('**/*ackNotificationDelivery*', (request) => request.abort());
      await page.getByRole('tab', { name: 'To me' }).waitFor();
      // Lets the first loading finish at full speed, so that its work doesn't fall into the steps
      // measured below.
      await page.waitForLoadState('networkidle');
      await slowDown(browser, page);
      // The steps build on each other: scrolling needs the open tab, and the search takes its
      // number from the last card that scrolling has brought in.
      return [
        await longestStep(page, 'opening the tab', () => open(page)),
        await longestStep(page, 'scrolling to the last shipment', () => page.evaluate(scrollToTheEnd)),
        await longestStep(page, 'searching', () => search(page)),
      ];
    } finally {
      close();
    }
  },
};

async function slowDown(browser: BrowserContext, page: Page): Promise<void> {
  // Throttling the processor is only offered through Chromium's DevTools protocol, not by the page
  // itself.
  const devTools = await browser.newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
}

async function open(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'To me' }).click();
  await page.locator('app-shipment-card').first().waitFor();
}

async function search(page: Page): Promise<void> {
  const last = await page.locator('app-shipment-card .num').last().textContent();
  // Types the number key by key, so the list has to react to each character as it would for a
  // person. The search counts as done when a single card is left.
  await page.getByRole('searchbox').pressSequentially(last ?? '');
  await page.locator('app-shipment-card:only-of-type').waitFor();
}

/** Runs in the page. */
async function scrollToTheEnd(): Promise<void> {
  const content = document.querySelector<HTMLElement & { getScrollElement(): Promise<HTMLElement> }>('app-to-me ion-content');
  const scroller = await content?.getScrollElement();
  const more = content?.querySelector<HTMLElement & { disabled: boolean }>('ion-infinite-scroll');
  if (!scroller || !more) throw new Error('Nothing to scroll');
  // Being at the bottom isn't enough while more can still be loaded. The one pixel allows for
  // fractional positions: with a height of 5000 and a window of 800, a position of 4199 is the
  // end.
  while (!more.disabled || scroller.scrollTop + scroller.clientHeight < scroller.scrollHeight - 1) {
    scroller.scrollTop += scroller.clientHeight;
    // Gives the browser a frame to draw and the list a chance to load more before the next jump.
    await new Promise(requestAnimationFrame);
  }
}

/** The longest time for which nothing else could happen; the browser tells only those above 50 ms. */
async function longestStep(page: Page, what: string, work: () => Promise<void>): Promise<Figure> {
  // Starts watching before the work begins, as only long tasks from then on are reported.
  await page.evaluate(() => {
    let longest = 0;
    const observer = new PerformanceObserver((steps) => {
      for (const { duration } of steps.getEntries()) longest = Math.max(longest, duration);
    });
    observer.observe({ type: 'longtask' });
    // Leaves a function on the page's global object for the second call below, which can't reach
    // these variables otherwise. It stops the observer and returns the longest duration, or 0 when
    // no task was long enough to be reported.
    Object.assign(globalThis, { endSteps: () => (observer.disconnect(), longest) });
  });
  await work();
  // Long tasks are reported with a delay, so the last ones need a moment to arrive.
  await page.waitForTimeout(500);
  const app = await page.evaluate(() => (globalThis as unknown as { endSteps(): number }).endSteps());
  return { what, app };
}
