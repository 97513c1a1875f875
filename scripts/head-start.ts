import type { Metafile } from 'esbuild';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { DB_LOCATION, DB_NAME } from '../src/storage/db-schema.ts';

/** The screens that make up the first page of somebody who has used the app before, and that of a new user. */
const FIRST_PAGE = ['/side-menu.page.ts', '/dashboard.page.ts', '/home-new.page.ts'];
const FIRST_PAGE_OF_NEW_USERS = ['/terms-and-condition.page.ts'];

/** Tells Chrome to compile the whole file while it loads, in the background, and not each function when it is first called. */
const COMPILE_AT_ONCE = '//# allFunctionsCalledOnLoad\n';

/**
 * Lets the built page ask at once for what the app would ask for only after its first script has run: the database and the code of the
 * first page. The app works without this, as it does in development.
 */
export function giveHeadStart(app: string): void {
  const statistics = `${app}/browser-stats.json`;
  const { outputs } = JSON.parse(readFileSync(statistics, 'utf8')) as Metafile;
  rmSync(statistics);

  const usual = scriptsOf(FIRST_PAGE, outputs);
  const forNewUsers = scriptsOf(FIRST_PAGE_OF_NEW_USERS, outputs);
  for (const script of new Set([...usual, ...forNewUsers])) change(`${app}/${script}`, (code) => COMPILE_AT_ONCE + code);

  const file = JSON.stringify({ name: DB_NAME, location: DB_LOCATION, anew: false });
  const database = `<script>
      window.databaseWorker = new Worker('${builtFrom('/database.worker.ts', outputs)}', {
        type: 'module',
        name: JSON.stringify({ ...${file}, program: new URL('assets/sqlite3.wasm', document.baseURI).href }),
      });
      window.databaseWorker.onerror = () => delete window.databaseWorker;
    </script>`;
  const screens = `<script>
    for (const href of localStorage.getItem('LOOK') ? ${listed(usual, forNewUsers)} : ${listed(forNewUsers, usual)})
      document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href }));
  </script>`;
  const links = usual.filter((script) => forNewUsers.includes(script)).map((script) => `<link rel="modulepreload" href="${script}">`);
  change(`${app}/index.html`, (page) =>
    page.replace(/<base .*?>/, (base) => base + database).replace('</body>', [screens, ...links, '</body>'].join('\n')),
  );
}

/** The files of these screens, with what they import. */
function scriptsOf(sources: readonly string[], outputs: Metafile['outputs']): string[] {
  const scripts = new Set(sources.map((source) => builtFrom(source, outputs)));
  for (const script of scripts) {
    for (const { kind, path } of outputs[script].imports) if (kind === 'import-statement') scripts.add(path);
  }
  return [...scripts];
}

function builtFrom(source: string, outputs: Metafile['outputs']): string {
  const script = Object.keys(outputs).find((name) => outputs[name].entryPoint?.endsWith(source));
  if (!script) throw new Error(`No script was built from ${source}.`);
  return script;
}

const listed = (scripts: string[], without: string[]) => JSON.stringify(scripts.filter((script) => !without.includes(script)));

function change(file: string, changed: (text: string) => string): void {
  writeFileSync(file, changed(readFileSync(file, 'utf8')));
}
