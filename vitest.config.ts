import { defineConfig } from 'vitest/config';
import { TEST_TIME_ZONE } from './src/testing/clock.ts';

process.env['TZ'] = TEST_TIME_ZONE;

// What a passing test logs is what it provoked.
export default defineConfig({ test: { silent: 'passed-only' } });
