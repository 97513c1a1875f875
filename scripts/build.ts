/*
 * Builds the app only when its sources have changed, told by a hash kept beside the result. The
 * stamp is written last, so a build that fails on the way doesn't record its sources as built.
 */
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { giveHeadStart } from './head-start.ts';
import { joinLabels } from './labels.ts';
import { run } from './run.ts';

const STAMP = 'dist/.built-from';
/**
 * Whatever shapes the build belongs here; a change elsewhere leaves the old `dist/` in use. Names
 * with a dot are read as files, others as folders.
 */
const SOURCES = [
  'src',
  'settings',
  'angular.json',
  'scripts/head-start.ts',
  'package.json',
  'package-lock.json',
  'tsconfig.json',
  'tsconfig.app.json',
  'tsconfig.worker.json',
];

/** Builds the app into `dist/`, unless what stands there was built from the same files. */
export async function buildApp(): Promise<void> {
  joinLabels();
  const sources = fingerprint();
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === sources) return;
  if ((await run('ng', ['build', '--stats-json', '--define', `BUILD_TIME=${Date.now()}`])) !== 0)
    throw new Error('The app could not be built.');
  giveHeadStart('dist');
  writeFileSync(STAMP, sources);
}

function fingerprint(): string {
  const hash = createHash('sha256');
  const files = SOURCES.flatMap((source) =>
    source.includes('.')
      ? source
      : readdirSync(source, { recursive: true, withFileTypes: true }).flatMap((f) => (f.isFile() ? join(f.parentPath, f.name) : [])),
  );
  // Sorted, since the order of a folder listing may vary. Names are hashed too, so renaming counts
  // as a change.
  for (const file of files.filter((name) => !name.endsWith('.spec.ts')).sort()) hash.update(file).update(readFileSync(file));
  return hash.digest('hex');
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? '').href) await buildApp();
