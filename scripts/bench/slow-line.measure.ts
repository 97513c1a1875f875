import type { Page } from '@playwright/test';
import { createCarrier } from '../../carrier/carrier.ts';
import { faults } from '../../carrier/faults.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { infoAlerts } from '../../carrier/state/info-alerts.ts';
import { prepare } from '../../tests/app.ts';
import { buildApp } from '../build.ts';
import type { Figure, Measure } from './measure.ts';

const LATE = 700;
const READING = 6000;

export const measure: Measure = {
  title: `A line on which each answer comes ${LATE / 1000} s late: from the tap until the page is there`,
  async run(browser) {
    const app = process.env['APP']; // another build than dist/
    if (!app) await buildApp();
    const carrier = createCarrier({ app });
    infoAlerts(carrier.state).clear();
    faults(carrier.state).get = (name) => (name.startsWith('/access/') ? undefined : LATE); // operations are late under their own names
    const { url, close } = await serveCarrier(carrier);
    try {
      await prepare(browser);
      const phone = await browser.newPage();
      await phone.setViewportSize({ width: 390, height: 844 });
      await phone.goto(url);
      const button = (name: string) => phone.getByRole('button', { name, exact: true }).last();
      await button('Agree and continue').waitFor();
      for (const box of await phone.getByRole('checkbox').all()) await box.check();
      await phone.waitForTimeout(READING);
      const figures = [
        await time('“Agree and continue”: the home page', button('Agree and continue'), phone.getByRole('button', { name: 'Get a quote' })),
        await time('“Get a quote”, tapped at once: its packaging', button('Get a quote'), phone.getByRole('radio', { name: 'Packages' })),
      ];

      await phone.goto(`${url}/login`);
      await phone.getByLabel('E-mail address or mobile number').fill('ann@trevik.example');
      await phone.getByLabel('Password', { exact: true }).fill('Trevik-2026');
      await phone.waitForTimeout(READING);
      figures.push(await time('“Sign in”: the home page', button('Sign in'), phone.getByText('Hello, Ann Peeters')));
      return figures;
    } finally {
      close();
    }
  },
};

async function time(what: string, button: ReturnType<Page['locator']>, page: ReturnType<Page['locator']>): Promise<Figure> {
  const start = performance.now();
  await button.click();
  await page.waitFor({ timeout: 60_000 });
  return { what, app: performance.now() - start };
}
