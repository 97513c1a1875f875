import { existsSync, globSync, readFileSync } from 'node:fs';

export type Labels = Record<string, string>;

const FOLDER = 'src/labels';

/** A file builds on its language ("fr-ca" on "fr"), except these: the backend's own codes, and varieties of a variety. */
const BUILDS_ON: Partial<Record<string, string>> = {
  cz: 'cs',
  gr: 'el',
  in: 'id',
  iw: 'he',
  sw: 'sv',
  vn: 'vi',
  'es-gt': 'es-mx',
  'zh-hk': 'zh-tw',
  'zh-mo': 'zh-hk',
};

/** Traditional Chinese is written whole, like a language. */
const WHOLE = ['zh-tw'];

/** What a label file is made of: first the source that has every key, then those that hold what differs. */
export function sourcesOf(code: string): string[] {
  const base = BUILDS_ON[code] ?? (code.includes('-') && !WHOLE.includes(code) ? code.split('-')[0] : undefined);
  if (!base) return [code];
  return existsSync(sourceFile(code)) ? [...sourcesOf(base), code] : sourcesOf(base);
}

export const sourceFile = (source: string): string => `${FOLDER}/${source}.json`;

/** English has a file for each area of the app, every other language one file. */
export function readSource(source: string): Labels {
  if (source !== 'en') return read(sourceFile(source));
  const labels: Labels = {};
  for (const file of globSync(`${FOLDER}/en/*.json`).sort()) {
    for (const [key, text] of Object.entries(read(file))) {
      if (key in labels && labels[key] !== text) throw new Error(`Label "${key}" stands in two files with two texts; one is ${file}`);
      labels[key] = text;
    }
  }
  return labels;
}

const read = (file: string): Labels => JSON.parse(readFileSync(file, 'utf8')) as Labels;
