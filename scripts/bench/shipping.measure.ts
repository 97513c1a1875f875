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
  title: 'Shipping at a quarter of this machine’s speed: a key until it shows, a step from the tap, with the carrier’s answers',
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
      await phone.goto(url);
      await expect(phone).toHaveTitle(/To me/, { timeout: 60_000 });
      await phone.waitForLoadState('networkidle');
      const figures: Figure[] = [];
      for await (const figure of ship(phone)) figures.push(figure);
      return figures;
    } finally {
      close();
    }
  },
};

/** Ann's goods for New York, which pass through every step. */
async function* ship(phone: Page): AsyncGenerator<Figure> {
  const button = (name: string) => phone.getByRole('button', { name }).last();
  const nextStep = (what: string, selector: string) => opening(what, button('Continue'), selector);

  await phone.getByRole('tab', { name: 'Home' }).click();
  await phone.getByRole('button', { name: 'Create a shipment' }).first().click();
  yield await opening('details', button('Start now'), 'app-shipment-creation [type=radio]');
  yield await opening('address form', Ship.firstStep(phone).getByRole('radio', { name: 'Packages' }), 'app-add-address-new input');
  yield* keys('the address form', addressForm(phone).getByLabel('Address line 1'), 'Station Square 8');
  await Ship.enterSender(phone);
  await Ship.enterReceiver(phone, Ship.IN_NEW_YORK);

  await Ship.choosePackaging(phone, 'My own packaging');
  const cards = phone.locator('app-package-card');
  for (let index = 0; index < MOST_PACKAGES; index++) {
    if (index) await addPackage(phone);
    for (const [label, text] of Object.entries(Ship.A_BOX)) await cards.nth(index).getByLabel(label).fill(text);
  }
  yield* keys(`the last of ${MOST_PACKAGES} packages`, cards.last().getByLabel('Weight'), '12345');
  await cards.last().getByLabel('Weight').fill('2');
  await Ship.choosePurpose(phone);
  await Ship.choosePayers(phone, '950000001', 'Receiver');
  await Ship.fillDetails(phone, { 'Declared value': '50' });

  yield await nextStep('products', 'app-shipment-quote-details [type=radio]');
  await phone.getByRole('radio', { name: /Trevik Express\sEUR/ }).check();
  yield await nextStep('add-ons', 'app-shipment-addon [type=checkbox]');
  yield await nextStep('invoice', 'app-shipment-creation-invoice [type=radio]');
  await phone.getByRole('radio', { name: 'Create an invoice' }).check();
  await enterGoods(phone);
  yield await nextStep('declarations', 'app-shipment-creation-print-additional-mrn [type=checkbox]');
  yield await nextStep('pickup', 'app-shipment-creation-pickupdropoff [type=radio]');
  await phone.getByRole('radio', { name: /^Yes/ }).check();
  await button('Pickup location').click();
  await button('Reception').click();
  yield await nextStep('review', 'app-shipment-creation-reviewshipment app-fact-row');
  yield await nextStep('payment', 'app-cost-card:not(app-shipment-creation-reviewshipment *)');
}

async function addPackage(phone: Page): Promise<void> {
  await phone.locator('app-package-editor > button').click();
  await phone.locator('ion-modal').getByRole('button', { name: 'My own packaging' }).click();
  await phone.locator('ion-modal').waitFor({ state: 'detached' });
}

/** From the tap until the first picture that has what the selector finds. */
function opening(step: string, button: Locator, selector: string): Promise<Figure> {
  const phone = button.page();
  return slowly(phone, async () => {
    const watch = await phone.evaluateHandle((wanted) => {
      const untilShown = async (tap: Event) => {
        do await new Promise(requestAnimationFrame);
        while (!document.querySelector(`${wanted}:not(.ion-page-invisible *, .overlay-hidden *)`));
        await new Promise((resolve) => setTimeout(resolve)); // the picture is drawn by then
        return performance.now() - tap.timeStamp;
      };
      return { time: new Promise<Event>((resolve) => addEventListener('click', resolve, { capture: true, once: true })).then(untilShown) };
    }, selector);
    await button.click();
    await phone.locator(selector).first().waitFor({ state: 'attached' });
    return { what: `opening: ${step}`, app: await watch.evaluate(({ time }) => time) };
  });
}

/** From each key until the next picture, as the browser tells it: in steps of 8 ms, and nothing below 16. */
async function* keys(where: string, field: Locator, text: string): AsyncGenerator<Figure> {
  const phone = field.page();
  await field.clear();
  const times = await slowly(phone, async () => {
    const watch = await phone.evaluateHandle(() => {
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
  yield { what: `a key in ${where}: median`, app: times[Math.floor(text.length / 2)] ?? 16 };
  yield { what: `a key in ${where}: slowest`, app: times[0] ?? 16 };
}

/** Only what is timed runs slowly, and begins on a screen that has come to rest. */
async function slowly<T>(phone: Page, work: () => Promise<T>): Promise<T> {
  await phone.waitForTimeout(1000);
  const devTools = await phone.context().newCDPSession(phone);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  const result = await work();
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await devTools.detach();
  return result;
}
