import { defineConfig } from '@playwright/test';
import { findBrowser } from '../scripts/browser.ts';
import { TEST_TIME_ZONE } from '../src/testing/clock.ts';

// For the carrier, which runs in the journey's own process.
process.env['TZ'] = TEST_TIME_ZONE;

export default defineConfig({
  testDir: '.',
  testMatch: '**/*.journey.ts',
  outputDir: '../test-results/journeys',
  fullyParallel: true,
  workers: '60%',
  retries: 1,
  timeout: 120_000,
  expect: { timeout: 10_000 },
  reporter: [['dot'], ['json', { outputFile: '../test-results/journeys.json' }]],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-GB',
    timezoneId: TEST_TIME_ZONE,
    trace: 'on-first-retry',
    launchOptions: { executablePath: findBrowser() },
  },
});
