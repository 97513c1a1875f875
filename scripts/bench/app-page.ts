/*
 * Opens a page that runs a given script against the app's own classes without its interface. The
 * script and the database worker are bundled in memory and served by intercepting requests, while
 * other requests go on to the server at the address. That way the classes talk to a real backend
 * from the same origin.
 */
import type { BrowserContext, Page } from '@playwright/test';
import { build } from 'esbuild';
import { readFileSync } from 'node:fs';

/** Begins a script that takes the app's classes from an `injector`, as the app itself does, but shows nothing. */
export const STARTED_APP = `
  import '@angular/compiler';
  import { createApplication } from '@angular/platform-browser';
  import { provideTranslateService } from '@ngx-translate/core';
  import { KeyValues, SecretKeyValues } from './src/core/globals/key-values';
  import { DeviceInfo } from './src/platform/device-info';
  import { KeyValueStore } from './src/platform/stores/key-value-store';
  import { SecureStore } from './src/platform/stores/secure-store';

  const { injector } = await createApplication({
    providers: [
      provideTranslateService(),
      { provide: KeyValues, useExisting: KeyValueStore },
      { provide: SecretKeyValues, useExisting: SecureStore },
    ],
  });
  await injector.get(DeviceInfo).load();
`;

/** An empty page that has run a script made of the app's own classes; what isn't part of it comes from the address. */
export async function openAppPage(browser: BrowserContext, address: string, contents: string): Promise<Page> {
  const files: Record<string, { body: string | Buffer; contentType: string }> = {
    '/': { body: '<!doctype html><script type="module" src="page.js"></script>', contentType: 'text/html' },
    '/page.js': await script({ stdin: { contents: `${contents}; globalThis.hasRun = true;`, resolveDir: '.', loader: 'ts' } }),
    '/database.worker': await script({ entryPoints: ['src/storage/database.worker.ts'] }),
    '/assets/sqlite3.wasm': {
      body: readFileSync('node_modules/@sqlite.org/sqlite-wasm/dist/sqlite3.wasm'),
      contentType: 'application/wasm',
    },
  };
  // Matches only these paths on the address's own origin, and has to be in place before the page
  // is opened. A request for any other path is left alone and reaches the server.
  await browser.route(
    ({ origin, pathname }) => origin === new URL(address).origin && pathname in files,
    (route) => route.fulfill(files[new URL(route.request().url()).pathname]),
  );
  const page = await browser.newPage();
  await page.goto(address);
  // The flag is set by the last statement of the module, after its top-level awaits, so callers
  // can use whatever the script put on `globalThis`. If the script throws, the flag stays unset
  // and the wait times out.
  await page.waitForFunction('globalThis.hasRun');
  return page;
}

async function script(source: Pick<Parameters<typeof build>[0], 'stdin' | 'entryPoints'>) {
  const { outputFiles } = await build({
    ...source,
    bundle: true,
    format: 'esm',
    minify: true,
    write: false,
    alias: { '@app': './src' },
    define: { ngDevMode: 'false' },
    tsconfigRaw: { compilerOptions: { experimentalDecorators: true } },
  });
  return { body: outputFiles[0].text, contentType: 'text/javascript' };
}
