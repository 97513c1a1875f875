import type { Metafile } from 'esbuild';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';

/** The screens that make up the first page of somebody who has used the app before. */
const FIRST_PAGE = ['/side-menu.page.ts', '/dashboard.page.ts', '/home-new.page.ts'];

/** Tells Chrome to compile the whole file while it loads, in the background, and not each function when it is first called. */
const COMPILE_AT_ONCE = '//# allFunctionsCalledOnLoad\n';

/**
 * Lets the built page ask at once for what the app would ask for only after its first script has run: the database's worker and the
 * code of the first page. The app works without this, as it does in development.
 */
export function giveHeadStart(app: string): void {
  const statistics = `${app}/browser-stats.json`;
  const { outputs } = JSON.parse(readFileSync(statistics, 'utf8')) as Metafile;
  rmSync(statistics);

  const scripts = new Set(FIRST_PAGE.map((source) => builtFrom(source, outputs)));
  for (const script of scripts) {
    for (const { kind, path } of outputs[script].imports) if (kind === 'import-statement') scripts.add(path);
  }
  for (const script of scripts) change(`${app}/${script}`, (code) => COMPILE_AT_ONCE + code);

  const worker = `<script>
    window.databaseWorker = new Worker('${builtFrom('/database.worker.ts', outputs)}', { type: 'module' });
    window.databaseWorker.onerror = () => delete window.databaseWorker;
  </script>`;
  const links = [...scripts].map((script) => `<link rel="modulepreload" href="${script}">`);
  change(`${app}/index.html`, (page) => page.replace('</body>', [worker, ...links, '</body>'].join('\n')));
}

function builtFrom(source: string, outputs: Metafile['outputs']): string {
  const script = Object.keys(outputs).find((name) => outputs[name].entryPoint?.endsWith(source));
  if (!script) throw new Error(`No script was built from ${source}.`);
  return script;
}

function change(file: string, changed: (text: string) => string): void {
  writeFileSync(file, changed(readFileSync(file, 'utf8')));
}
