/*
 * Writes one JSON file for each code in LABEL_FILES, merged from its sources in their order.
 * Importers call joinLabels themselves; run as a script, the module calls it at the end.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { LABEL_FILES } from '../src/core/constants/label-files.ts';
import { readSource, sourcesOf, type Labels } from './label-sources.ts';

const TARGET = 'src/assets/labels';

/** Makes the flat label files that the app loads. */
export function joinLabels(): void {
  mkdirSync(TARGET, { recursive: true });
  for (const code of LABEL_FILES) {
    // Later sources win, so a variety's text replaces its language's.
    const labels = sourcesOf(code).reduce<Labels>((joined, source) => ({ ...joined, ...readSource(source) }), {});
    writeFileSync(`${TARGET}/${code}.json`, JSON.stringify(labels));
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) joinLabels();
