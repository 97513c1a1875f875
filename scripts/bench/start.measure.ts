import { setTimeout as pause } from 'node:timers/promises';
import { createCarrier } from '../../carrier/carrier.ts';
import { serveCarrier } from '../../carrier/serve.ts';
import { buildApp } from '../build.ts';
import type { Figure, Measure } from './measure.ts';
import { openUndrivenBrowser, type UndrivenBrowser } from './undriven-browser.ts';

const ROUNDS = 9;
const SLOWER = 4;

/** Until a start has come to rest: whoever asks sooner, slows it down. */
const REST = 3500;

/** Milliseconds from the tap on the app's icon; each part from its own beginning, since they run side by side. */
type Times = Record<string, number>;

export const measure: Measure = {
  title: 'A start up to the first page, at a quarter of this machine’s speed: medians',
  async run() {
    const app = process.env['APP']; // another build than dist/
    if (!app) await buildApp();
    const { url, close } = await serveCarrier(createCarrier({ app }));
    const starts: Record<string, Times[]> = { 'new user': [], 'returning user': [] };
    try {
      for (let round = 0; round < ROUNDS; round++) {
        const browser = await openUndrivenBrowser();
        try {
          starts['new user'].push(await start(browser, url));
          await agree(browser);
          await start(browser, url); // from the next one on, the browser has the scripts compiled
          starts['returning user'].push(await start(browser, url));
        } finally {
          await browser.close();
        }
      }
    } finally {
      close();
    }
    return Object.entries(starts).flatMap(([who, all]) => figures(who, all));
  },
};

/** Opens the app as a phone does that hasn't run it for a while: the database's file is free. */
async function start(browser: UndrivenBrowser, url: string): Promise<Times> {
  await browser.open('about:blank');
  await pause(1000);
  await browser.slowDown(SLOWER);
  await browser.open(url);
  await pause(REST);
  await browser.evaluate(`new Promise((resolve) => {
    const look = () => (performance.getEntriesByName('start: first page').length ? resolve() : setTimeout(look, 100));
    look();
  })`);
  const times = await browser.evaluate<Times>(`new Promise((resolve) => {
    const times = {};
    for (const { name, entryType, startTime, duration } of performance.getEntries())
      if (name.startsWith('start: ')) times[name.slice(7)] = entryType === 'mark' ? startTime : duration;
    new PerformanceObserver((list) => {
      times['largest paint'] = list.getEntries().at(-1).startTime;
      resolve(times);
    }).observe({ type: 'largest-contentful-paint', buffered: true });
  })`);
  await browser.slowDown(1);
  return times;
}

function agree(browser: UndrivenBrowser): Promise<unknown> {
  return browser.evaluate(`(async () => {
    const pause = () => new Promise((resolve) => setTimeout(resolve, 300));
    for (const box of document.querySelectorAll('app-terms-and-condition input[type=checkbox]')) box.click();
    await pause();
    document.querySelector('app-button-bar button').click();
    while (!location.pathname.startsWith('/side-menu')) await pause();
  })()`);
}

function figures(who: string, starts: readonly Times[]): Figure[] {
  const [first] = starts;
  return ['first page', 'largest paint', ...Object.keys(first)]
    .filter((part, index, all) => all.indexOf(part) === index)
    .map((part) => ({ what: `${who}: ${part}`, app: median(starts.map((times) => times[part])) }));
}

function median(values: number[]): number {
  return values.sort((one, other) => one - other)[values.length >> 1];
}
