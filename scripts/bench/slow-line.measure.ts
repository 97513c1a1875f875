/*
 * Times a new user's first taps while the carrier holds back its answers. `firstPages` does the
 * whole walk, from the terms to the signed-in home page, with a carrier and a page of its own;
 * `run` calls it twice, and only the pattern that says which answers are late differs.
 */
import type { BrowserContext, Locator } from '@playwright/test';
import { createCarrier } from '../../carrier/carrier.ts';
import { faults } from '../../carrier/faults.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { infoAlerts } from '../../carrier/state/info-alerts.ts';
import { prepare } from '../../tests/app.ts';
import { buildApp } from '../build.ts';
import type { Figure, Measure } from './measure.ts';

const LATE = 700;

/** For the terms, and for a password. Meanwhile the app gets ready for what follows. */
const READING = 6000;

/** A phone has the app's own files; a browser fetches these over the same line. */
const OF_THE_BACKEND = /^(?!\/)|^\/(static|maintain|api|pages)\//;

export const measure: Measure = {
  title: `A line on which each answer comes ${LATE / 1000} s late: from the tap until the page is there`,
  async run(browser) {
    const app = process.env['APP']; // another build than dist/
    if (!app) await buildApp();
    await prepare(browser);
    // For the phone, `/main.js` would come at once and `/api/x` late, as would an operation, whose
    // name has no leading slash. For the browser, everything is late but the paths under
    // `/access/`.
    return [
      ...(await firstPages(browser, 'phone', OF_THE_BACKEND, app)),
      ...(await firstPages(browser, 'browser', /^(?!\/access\/)/, app)),
    ];
  },
};

/** The first minutes of a new user, with all answers late whose operation or path matches. */
async function firstPages(browser: BrowserContext, where: string, late: RegExp, app?: string): Promise<Figure[]> {
  const carrier = createCarrier({ app });
  infoAlerts(carrier.state).clear();
  // Set before the carrier is served, so that the very first answer is already covered.
  // `undefined` means no delay.
  faults(carrier.state).get = (name) => (late.test(name) ? LATE : undefined);
  const { url, close } = await serveCarrier(carrier);
  const phone = await browser.newPage();
  const button = (name: string) => phone.getByRole('button', { name, exact: true }).last();
  const time = async (tapped: string, page: Locator): Promise<Figure> => {
    // The clock starts before the click, so Playwright's wait for the button to be ready is
    // included.
    const start = performance.now();
    await button(tapped).click();
    await page.waitFor({ timeout: 60_000 });
    return { what: `${where}: “${tapped}”`, app: performance.now() - start };
  };
  try {
    await phone.setViewportSize({ width: 390, height: 844 });
    await phone.goto(url);
    // `all()` in the next line doesn't wait and would give an empty list on a page that is still
    // loading.
    await button('Agree and continue').waitFor();
    for (const box of await phone.getByRole('checkbox').all()) await box.check();
    await phone.waitForTimeout(READING);
    const figures = [
      await time('Agree and continue', button('Get a quote')),
      await time('Get a quote', phone.getByRole('radio', { name: 'Packages' })),
    ];

    await phone.goto(`${url}/login`);
    await phone.getByLabel('E-mail address or mobile number').fill('ann@trevik.example');
    await phone.getByLabel('Password', { exact: true }).fill('Trevik-2026');
    await phone.waitForTimeout(READING);
    return [...figures, await time('Sign in', phone.getByText('Hello, Ann Peeters'))];
  } finally {
    await phone.close();
    close();
  }
}
