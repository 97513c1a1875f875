/*
 * Walks through the creation of a shipment on a phone-sized page and times two things on the way:
 * how long a tap takes to bring up the next screen, and how long a key takes to show. `ship` is a
 * generator that `run` draws figures from, so the walk advances only as they are taken. `opening`
 * and `keys` do the timing inside the page, both through `slowly`, which throttles the processor
 * just for that. The steps can't be reordered, for each one starts on the screen that the one
 * before has opened.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { createCarrier } from '../../carrier/carrier.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { infoAlerts } from '../../carrier/state/info-alerts.ts';
import { addressForm } from '../../tests/address-form.ts';
import { prepare } from '../../tests/app.ts';
import { enterGoods } from '../../tests/goods.ts';
import { handTo } from '../../tests/kept-values.ts';
import * as Ship from '../../tests/shipping.ts';
import { buildApp } from '../build.ts';
import type { Figure, Measure } from './measure.ts';

const SLOWER = 4;
const MOST_PACKAGES = 10;

export const measure: Measure = {
  title: 'Shipping at a quarter of this machine’s speed: a key until it shows, a step until its first picture',
  async run(browser) {
    const app = process.env['APP']; // another build than dist/
    if (!app) await buildApp();
    const carrier = createCarrier({ app });
    infoAlerts(carrier.state).clear();
    const { url, close } = await serveCarrier(carrier);
    try {
      await prepare(browser);
      const phone = await browser.newPage();
      await phone.setViewportSize({ width: 390, height: 844 });
      await handTo(phone, carrier.state, { user: 'ann@trevik.example' });
      // Browsers keep 250 resource entries by default and drop later ones, which `watchNextTap`
      // would then miss. It has to be set before the app loads, hence the init script.
      await phone.addInitScript(() => performance.setResourceTimingBufferSize(10_000));
      await phone.goto(url);
      await expect(phone).toHaveTitle(/To me/, { timeout: 60_000 });
      await untilAllIsLoaded(phone);
      const figures: Figure[] = [];
      for await (const figure of ship(phone)) figures.push(figure);
      return figures;
    } finally {
      close();
    }
  },
};

/** The start goes on in the background for a while, with its sync and the code of all screens. */
async function untilAllIsLoaded(phone: Page): Promise<void> {
  // Each new request starts the two seconds again; the first wait that runs out ends the loop. A
  // page that kept asking more often than that would hold it here for good.
  for (;;) if (!(await phone.waitForRequest(/./, { timeout: 2000 }).catch(() => undefined))) return;
}

/** Ann's goods for New York, which pass through every step. */
async function* ship(phone: Page): AsyncGenerator<Figure> {
  // Pages left behind can still be in the document with a button of the same name, so the last one
  // is taken.
  const button = (name: string) => phone.getByRole('button', { name }).last();
  const nextStep = (what: string, selector: string) => opening(what, button('Continue'), selector);

  await phone.getByRole('tab', { name: 'Home' }).click();
  yield* opening('step 1', phone.getByRole('button', { name: 'Create a shipment' }).first(), 'app-shipment-creation [type=radio]');
  await button('Start now').click();
  yield* opening('address form', Ship.firstStep(phone).getByRole('radio', { name: 'Packages' }), 'app-add-address-new input');
  yield* keys('the address form', addressForm(phone).getByLabel('Address line 1'), 'Station Square 8');
  await Ship.enterSender(phone);
  await Ship.enterReceiver(phone, Ship.IN_NEW_YORK);

  await Ship.choosePackaging(phone, 'My own packaging');
  const cards = phone.locator('app-package-card');
  for (let index = 0; index < MOST_PACKAGES; index++) {
    // The first card is there from the start, so ten packages take nine additions.
    if (index) await addPackage(phone);
    for (const [label, text] of Object.entries(Ship.A_BOX)) await cards.nth(index).getByLabel(label).fill(text);
  }
  yield* keys(`the last of ${MOST_PACKAGES} packages`, cards.last().getByLabel('Weight'), '12345');
  // `keys` has left 12345 in the field; the shipment goes on with an ordinary weight.
  await cards.last().getByLabel('Weight').fill('2');
  await Ship.choosePurpose(phone);
  await Ship.choosePayers(phone, '950000001', 'Receiver');
  await Ship.fillDetails(phone, { 'Declared value': '50' });

  // Each selector has to name something that isn't visible before the tap, or `watchNextTap`
  // throws.
  yield* nextStep('products', 'app-shipment-quote-details [type=radio]');
  await phone.getByRole('radio', { name: /Trevik Express\sEUR/ }).check();
  yield* nextStep('add-ons', 'app-shipment-addon [type=checkbox]');
  yield* nextStep('invoice', 'app-shipment-creation-invoice [type=radio]');
  await phone.getByRole('radio', { name: 'Create an invoice' }).check();
  await enterGoods(phone);
  yield* nextStep('declarations', 'app-shipment-creation-print-additional-mrn [type=checkbox]');
  yield* nextStep('pickup', 'app-shipment-creation-pickupdropoff [type=radio]');
  await phone.getByRole('radio', { name: /^Yes/ }).check();
  await button('Pickup location').click();
  await button('Reception').click();
  yield* nextStep('review', 'app-shipment-creation-reviewshipment app-fact-row');
  // Cost cards within the review don't count, as they would be found before the tap.
  yield* nextStep('payment', 'app-cost-card:not(app-shipment-creation-reviewshipment *)');
}

async function addPackage(phone: Page): Promise<void> {
  await phone.locator('app-package-editor > button').click();
  await phone.locator('ion-modal').getByRole('button', { name: 'My own packaging' }).click();
  // With the old modal still in the document, the next call could find two of them.
  await phone.locator('ion-modal').waitFor({ state: 'detached' });
}

/** Until the first picture that has what the selector finds: from the tap, and from the carrier's last answer before that picture. */
async function* opening(step: string, button: Locator, selector: string): AsyncGenerator<Figure> {
  const phone = button.page();
  const { tapped, answered, shown } = await slowly(phone, async () => {
    // The watch has to be in place before the click. Its promise is read afterwards, through the
    // handle.
    const watch = await phone.evaluateHandle(watchNextTap, selector);
    await button.click();
    return watch.evaluate(({ times }) => times);
  });
  yield { what: `${step}: from the tap`, app: shown - tapped };
  // With a tap at 1000, the last answer at 1400 and the picture at 1900, the figures are 900 and
  // 500. Where no answer came after the tap, there is just the first; with no answers at all,
  // `Math.max` gives -Infinity.
  if (answered > tapped) yield { what: `${step}: from its data`, app: shown - answered };
}

/** Runs in the page. */
function watchNextTap(selector: string) {
  const isShown = () => document.querySelector(`${selector}:not(.ion-page-invisible *, .overlay-hidden *)`);
  if (isShown()) throw new Error(`${selector} is there before the tap`);
  // The event's time stamp runs on the same clock as `performance.now()`, so a wait before the
  // listener's turn is counted too.
  const untilShown = async ({ timeStamp: tapped }: Event) => {
    do {
      await new Promise(requestAnimationFrame);
      if (performance.now() - tapped > 30_000) throw new Error(`The tap hasn't led to ${selector}`);
    } while (!isShown());
    const built = performance.now();
    await new Promise((resolve) => setTimeout(resolve)); // the picture is drawn by then
    const answers = performance.getEntriesByType('resource').filter(({ name }) => name.includes('&service='));
    // Answers that ended after the screen was built had no part in it.
    const ends = answers.map(({ startTime, duration }) => startTime + duration).filter((end) => end < built);
    return { tapped, answered: Math.max(...ends), shown: performance.now() };
  };
  // Wrapped in an object, because `evaluateHandle` would await a bare promise, and so wait for a
  // tap that comes only after it. Capturing on the window hears the click before the app's own
  // handlers can stop it.
  return { times: new Promise<Event>((resolve) => addEventListener('click', resolve, { capture: true, once: true })).then(untilShown) };
}

/** From each key until the next picture, as the browser tells it: in steps of 8 ms, and nothing below 16. */
async function* keys(where: string, field: Locator, text: string): AsyncGenerator<Figure> {
  const phone = field.page();
  await field.clear();
  const times = await slowly(phone, async () => {
    const watch = await phone.evaluateHandle(() => {
      // The events of one key press, such as keydown and keyup, share an interaction id; the
      // longest of them counts, so 40 and 24 give 40.
      const byKey = new Map<number, number>();
      new PerformanceObserver((events) => {
        for (const { interactionId: key, duration } of events.getEntries() as (PerformanceEntry & { interactionId: number })[])
          if (key) byKey.set(key, Math.max(byKey.get(key) ?? 0, duration));
      }).observe({ type: 'event', durationThreshold: 16 } as PerformanceObserverInit);
      return byKey;
    });
    for (const key of text) {
      await phone.keyboard.type(key);
      await phone.waitForTimeout(300);
    }
    return watch.evaluate((byKey) => [...byKey.values()].sort((a, b) => b - a));
  });
  // Counted by the keys typed, not by the entries, since quick keys are reported nowhere and would
  // stand at the end of this descending list. For 12345 with only 48 and 24 reported, index 2 is
  // empty and the median is given as 16.
  yield { what: `a key in ${where}: median`, app: times[Math.floor(text.length / 2)] ?? 16 };
  yield { what: `a key in ${where}: slowest`, app: times[0] ?? 16 };
}

/** Only what is timed runs slowly, and begins on a screen that has come to rest. */
async function slowly<T>(phone: Page, work: () => Promise<T>): Promise<T> {
  await phone.waitForTimeout(1000);
  const devTools = await phone.context().newCDPSession(phone);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  const result = await work();
  // Set back before the session ends, so that the steps between two measurements run at full
  // speed.
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await devTools.detach();
  return result;
}
