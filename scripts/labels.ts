import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';

const SOURCE = 'src/labels';
const TARGET = 'src/assets/labels';

/** Joins the label files of the areas into the one file a language that the app loads. */
export function joinLabels(): void {
  mkdirSync(TARGET, { recursive: true });
  for (const language of readdirSync(SOURCE)) {
    const labels: Record<string, string> = {};
    for (const file of readdirSync(join(SOURCE, language)).sort()) {
      for (const [key, text] of Object.entries(JSON.parse(readFileSync(join(SOURCE, language, file), 'utf8')) as Record<string, string>)) {
        if (key in labels && labels[key] !== text)
          throw new Error(`Label "${key}" stands in two files with two texts; one is ${language}/${file}`);
        labels[key] = text;
      }
    }
    writeFileSync(join(TARGET, `${language}.json`), JSON.stringify(labels));
  }
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) joinLabels();
