import { globSync } from 'node:fs';
import { LABEL_FILES } from '../src/core/constants/label-files.ts';
import { readSource, sourceFile, sourcesOf, type Labels } from './label-sources.ts';
import { faultsOfLanguage, faultsOfVariety } from './translation-faults.ts';

const english = readSource('en');
const sources = new Set(LABEL_FILES.flatMap(sourcesOf));
const files = [...sources].map(sourceFile);

const faults = [
  ...globSync(sourceFile('*'))
    .filter((file) => !files.includes(file.replaceAll('\\', '/')))
    .map((file) => `${file}: no label file is made of it`),
  ...[...sources].flatMap((source) => faultsOf(source).map((fault) => `${sourceFile(source)}: ${fault}`)),
];
for (const fault of faults) console.error(fault);
process.exit(faults.length ? 1 : 0);

function faultsOf(source: string): string[] {
  if (source === 'en') return [];
  const bases = sourcesOf(source).slice(0, -1);
  if (!bases.length) return faultsOfLanguage(readSource(source), english);
  return faultsOfVariety(readSource(source), Object.assign({}, ...bases.map(readSource)) as Labels, english);
}
