import { readFileSync } from 'node:fs';

/** The texts of a label file of the build, by their keys. */
export const labelsOf = (code: string): Record<string, string> =>
  JSON.parse(readFileSync(`src/assets/labels/${code}.json`, 'utf8')) as Record<string, string>;
