/*
 * Runs the measurements in the `bench` folder one after the other, each in a fresh browser
 * profile, and prints a table for each.
 */
import { chromium } from '@playwright/test';
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Measure } from './bench/measure.ts';
import { findBrowser } from './browser.ts';

const executablePath = findBrowser();
/**
 * Part of a file name: `lists` runs only the files with that in their name, and no argument runs
 * them all.
 */
const wanted = process.argv[2] ?? '';

for (const file of readdirSync(new URL('bench/', import.meta.url))) {
  if (!file.endsWith('.measure.ts') || !file.includes(wanted)) continue;
  const { measure } = (await import(`./bench/${file}`)) as { measure: Measure };
  // A profile of its own on the disk: a private window would keep files in memory, far slower.
  const profile = mkdtempSync(join(tmpdir(), 'bench-'));
  const browser = await chromium.launchPersistentContext(profile, { executablePath });
  try {
    // The share is the app's part of both times: 300 ms beside 100 ms of network gives 75 %.
    const figures = await measure.run(browser);
    console.log(`\n${measure.title}\n`);
    console.table(
      Object.fromEntries(
        figures.map(({ what, app, network, reference }) => [
          what,
          {
            'app (ms)': Math.round(app),
            ...(network && { 'network (ms)': Math.round(network), share: `${Math.round((100 * app) / (app + network))} %` }),
            ...(reference && { 'reference (ms)': Math.round(reference), ratio: (app / reference).toFixed(1) }),
          },
        ]),
      ),
    );
  } finally {
    // The browser must let go of its profile before the folder is deleted.
    await browser.close();
    rmSync(profile, { recursive: true, force: true });
  }
}
