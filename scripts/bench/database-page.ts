/*
 * Opens a page that holds nothing but the app's database, so that measurements can send it
 * statements directly. The page, its script, the worker and the SQLite binary are all answered by
 * request interception, and no server has to listen.
 */
import type { BrowserContext, Page } from '@playwright/test';
import { build } from 'esbuild';
import { readFileSync } from 'node:fs';

/**
 * Browsers treat localhost as a secure context even over plain HTTP, which some storage interfaces
 * require.
 */
const ADDRESS = 'http://localhost/';

const PAGE_SCRIPT = `
  import '@angular/compiler';
  import { createApplication } from '@angular/platform-browser';
  import { Database } from './src/storage/database';
  const { injector } = await createApplication();
  globalThis.database = injector.get(Database);
`;

/**
 * Types for callbacks that are evaluated in the page. In Node the variable doesn't exist, so using
 * it outside such a callback compiles but fails when it runs.
 */
declare global {
  /** The app's database, inside the page. */
  const database: {
    availability(): string;
    run(text: string, values?: readonly unknown[]): Promise<void>;
    all(text: string, values?: readonly unknown[]): Promise<Record<string, unknown>[]>;
    batch(statements: readonly (readonly [text: string, values?: readonly unknown[]])[]): Promise<void>;
  };
}

/** An empty page whose global \`database\` is the app's own, with its worker and its file. */
export async function openDatabasePage(browser: BrowserContext): Promise<Page> {
  const files: Record<string, { body: string | Buffer; contentType: string }> = {
    '/': { body: '<!doctype html><script type="module" src="page.js"></script>', contentType: 'text/html' },
    '/page.js': await script({ stdin: { contents: PAGE_SCRIPT, resolveDir: '.', loader: 'ts' } }),
    '/database.worker': await script({ entryPoints: ['src/storage/database.worker.ts'] }),
    '/assets/sqlite3.wasm': {
      body: readFileSync('node_modules/@sqlite.org/sqlite-wasm/dist/sqlite3.wasm'),
      contentType: 'application/wasm',
    },
  };
  // Takes every request under the address; a path that isn't in the table gets a 404 instead of
  // going to the network.
  await browser.route(`${ADDRESS}**`, (route) => route.fulfill(files[new URL(route.request().url()).pathname] ?? { status: 404 }));
  const page = await browser.newPage();
  await page.goto(ADDRESS);
  // The script sets the global only once the application has been created, so its presence means
  // that the database object can be used.
  await page.waitForFunction('globalThis.database');
  return page;
}

async function script(source: Pick<Parameters<typeof build>[0], 'stdin' | 'entryPoints'>) {
  const { outputFiles } = await build({
    ...source,
    bundle: true,
    format: 'esm',
    minify: true,
    write: false,
    define: { ngDevMode: 'false' },
    tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
  });
  return { body: outputFiles[0].text, contentType: 'text/javascript' };
}
