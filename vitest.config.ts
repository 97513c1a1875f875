import { defineConfig } from 'vitest/config';
import { TEST_TIME_ZONE } from './src/testing/clock.ts';

process.env['TZ'] = TEST_TIME_ZONE;

export default defineConfig({
  test: {
    silent: 'passed-only', // what a passing test logs is what it provoked
    expect: { poll: { timeout: 10_000 } },
    testTimeout: 20_000, // a page with its database and carrier takes a second, and over five on a busy machine
  },
});
