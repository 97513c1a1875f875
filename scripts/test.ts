/*
 * Runs the unit tests and then the journeys against a fresh build, and sums both into one line and
 * one exit code. The runs hand over their results as JSON files in a shared folder, which is
 * emptied first and read only after both have ended.
 */
import { existsSync, mkdirSync, readFileSync, rmSync } from 'node:fs';
import { findBrowser } from './browser.ts';
import { buildApp } from './build.ts';
import { run } from './run.ts';

interface Count {
  passed: number;
  failed: number;
}

interface Suite {
  suites?: Suite[];
  specs?: { file: string; title: string; tests: { status: string }[] }[];
}

const REPORTS = 'test-results';
const UNITS = `${REPORTS}/units.json`;
const JOURNEYS = `${REPORTS}/journeys.json`;

// Otherwise a report of an earlier run would be counted when this one breaks off before writing
// its own.
rmSync(REPORTS, { recursive: true, force: true });
mkdirSync(REPORTS, { recursive: true });
findBrowser(); // a missing one is better found now than after all the other tests
await buildApp();

/**
 * A failing run gives its exit code and doesn't throw, so the journeys run even after failed unit
 * tests.
 */
const unitsEnded = await run('ng', ['test', '--reporters', 'dot', '--reporters', 'json', '--output-file', UNITS]);
const journeysEnded = await run('playwright', ['test', '--config', 'tests/playwright.config.ts']);

const units = count(UNITS, (report: { numPassedTests: number; numFailedTests: number }) => ({
  passed: report.numPassedTests,
  failed: report.numFailedTests,
}));
const journeys = count(JOURNEYS, ({ stats }: { stats: { expected: number; flaky: number; unexpected: number } }) => ({
  passed: stats.expected + stats.flaky,
  failed: stats.unexpected,
}));
const failed = units.failed + journeys.failed;
// A run that broke off without a failing test has failed all the same.
const broken = failed === 0 && unitsEnded + journeysEnded > 0 ? 1 : 0;

// Such a journey has found a race, most likely one in the app.
for (const name of existsSync(JOURNEYS) ? secondTries(read<Suite>(JOURNEYS)) : []) console.log(`Passed only at its second try: ${name}`);
console.log(`\n${units.passed + journeys.passed} passed, ${failed + broken} failed`);
process.exit(failed + broken > 0 ? 1 : 0);

function count<T>(file: string, countIn: (report: T) => Count): Count {
  // No report counts as one failure: with 40 journeys passed and no unit report, the sum is 40
  // passed, 1 failed.
  return existsSync(file) ? countIn(read<T>(file)) : { passed: 0, failed: 1 };
}

function read<T>(file: string): T {
  return JSON.parse(readFileSync(file, 'utf8')) as T;
}

/**
 * Suites nest, so this descends through them; the report itself is read as the outermost.
 */
function secondTries({ suites = [], specs = [] }: Suite): string[] {
  const own = specs.filter(({ tests }) => tests.some(({ status }) => status === 'flaky')).map(({ file, title }) => `${file}: ${title}`);
  return [...own, ...suites.flatMap(secondTries)];
}
