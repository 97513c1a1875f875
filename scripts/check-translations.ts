import { globSync } from 'node:fs';
import { LABEL_FILES } from '../src/core/constants/label-files.ts';
import { readSource, sourceFile, sourcesOf, type Labels } from './label-sources.ts';
import { faultsOfLanguage, faultsOfVariety, missingKeys } from './translation-faults.ts';

const english = readSource('en');
const sources = [...new Set(LABEL_FILES.flatMap(sourcesOf))].filter((source) => source !== 'en');
const files = ['en', ...sources].map(sourceFile);

const faults = [
  ...globSync(sourceFile('*'))
    .filter((file) => !files.includes(file.replaceAll('\\', '/')))
    .map((file) => `${file}: no label file is made of it`),
  ...sources.flatMap((source) => faultsOf(source).map((fault) => `${sourceFile(source)}: ${fault}`)),
];
for (const fault of faults) console.error(fault);

// A new text is written in English first. Its translations may come at the end of the change, but not after it.
const untranslated = Map.groupBy(
  sources.filter(isLanguage).flatMap((source) => missingKeys(readSource(source), english).map((key) => ({ key, source }))),
  ({ key }) => key,
);
for (const [key, lacking] of untranslated)
  console.warn(`"${key}" is still to be translated: ${lacking.map(({ source }) => source).join(' ')}`);

process.exit(faults.length || (process.env['CI'] && untranslated.size) ? 1 : 0);

/** A country's variety builds on a language and holds only what differs. */
function isLanguage(source: string): boolean {
  return sourcesOf(source).length === 1;
}

function faultsOf(source: string): string[] {
  if (isLanguage(source)) return faultsOfLanguage(readSource(source), english);
  const bases = sourcesOf(source).slice(0, -1);
  return faultsOfVariety(readSource(source), Object.assign({}, ...bases.map(readSource)) as Labels, english);
}
