import { expect, type BrowserContext } from '@playwright/test';
import { createCarrier } from '../../carrier/carrier.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { buildApp } from '../build.ts';
import type { Figure, Measure } from './measure.ts';

const ROUNDS = 5;
const SLOWER = 4;
const PARTS = ['database', 'settings', 'labels'];

/** Milliseconds from the tap on the app's icon; the parts run side by side. */
type Times = Record<string, number>;

export const measure: Measure = {
  title: 'A cold start up to the first page, at a quarter of this machine’s speed',
  async run(browser) {
    const app = process.env['APP']; // another build than dist/
    if (!app) await buildApp();
    const { url, close } = await serveCarrier(createCarrier({ app }));
    try {
      const first = await start(browser, url, agree);
      const later: Times[] = [];
      for (let round = 0; round < ROUNDS; round++) later.push(await start(browser, url));
      const best = later.reduce((a, b) => (a['first page'] < b['first page'] ? a : b));
      return [...figures('new user', first), ...figures('returning user', best)];
    } finally {
      close();
    }
  },
};

/** Opens the app as a phone does that hasn't run it for a while, and closes it when that user has done what comes then. */
async function start(browser: BrowserContext, url: string, use?: typeof agree): Promise<Times> {
  const page = await browser.newPage();
  const session = await browser.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  await page.goto(url);
  await page.waitForFunction(() => performance.getEntriesByName('start: first page').length, undefined, { timeout: 60_000 });
  const times = await page.evaluate((parts) => {
    const [page, ...measures] = ['first page', ...parts].map((part) => performance.getEntriesByName(`start: ${part}`)[0]);
    const script = measures[0].startTime;
    return Object.fromEntries<number>([
      ['first page', page.startTime],
      ['script', script],
      ...parts.map((part, index) => [part, measures[index].duration] as const),
    ]);
  }, PARTS);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await use?.(page);
  await page.close();
  await new Promise((resolve) => setTimeout(resolve, 1000)); // until the browser has given the database's file back
  return times;
}

async function agree(page: Awaited<ReturnType<BrowserContext['newPage']>>): Promise<void> {
  for (const box of await page.getByRole('checkbox').all()) await box.check();
  await page.getByRole('button', { name: 'Agree and continue' }).click();
  await expect(page).toHaveURL(/side-menu/, { timeout: 60_000 });
}

function figures(who: string, { 'first page': firstPage, ...parts }: Times): Figure[] {
  return [
    { what: `${who}: first page`, app: firstPage },
    ...Object.entries(parts).map(([part, app]) => ({ what: `${who}: ${part}`, app })),
  ];
}
