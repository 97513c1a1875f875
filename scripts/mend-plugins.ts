// Runs after each `cap sync`: some plugins' build files hold lines that the Android project's Gradle refuses, and have no newer release.
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

const MENDS: [refused: RegExp, instead: string][] = [
  [/'proguard-android\.txt'/g, "'proguard-android-optimize.txt'"],
  [/^ *jcenter\(\)\r?\n/gm, ''],
  // Gradle's Android plugin now brings Kotlin itself.
  [/^apply plugin: '(org\.jetbrains\.kotlin\.android|kotlin-android)'/gm, "if (project.extensions.findByName('kotlin') == null) { $& }"],
];

for (const [, folder] of readFileSync('android/capacitor.settings.gradle', 'utf8').matchAll(/new File\('(.+)'\)/g)) {
  const file = join('android', folder, 'build.gradle');
  const text = readFileSync(file, 'utf8');
  const mended = MENDS.reduce((lines, [refused, instead]) => lines.replace(refused, instead), text);
  if (mended === text) continue;
  writeFileSync(file, mended);
  console.log(`Mended ${file}`);
}
