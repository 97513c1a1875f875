/*
 * Finds a Chromium-based browser on this machine and gives the path of its program. CHROME_PATH
 * comes first, then the folders of PATH, then the usual places of installed applications. If all
 * of that finds nothing, root on Debian gets one through `apt-get`, and the search runs a second
 * time.
 */
import { execFileSync, spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The first has no window, and needs a third less of the processor. */
const COMMANDS = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
  'chrome.exe',
  'msedge.exe',
];

/**
 * A Windows folder whose variable isn't set adds no paths.
 */
const APPLICATIONS = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Microsoft Edge.app/Contents/MacOS/Microsoft Edge',
  ...[process.env['PROGRAMFILES'], process.env['PROGRAMFILES(X86)'], process.env['LOCALAPPDATA']].flatMap((folder) =>
    folder ? [join(folder, 'Google/Chrome/Application/chrome.exe'), join(folder, 'Microsoft/Edge/Application/msedge.exe')] : [],
  ),
];

/** The path of a Chromium, Chrome or Edge; on Debian one is installed when there is none. */
export function findBrowser(): string {
  const found = installedBrowser();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/etc/debian_version')) {
    console.log('Installing Chromium for the browser tests …');
    const environment = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    execFileSync('apt-get', ['update', '-qq'], { stdio: 'inherit', env: environment });
    // Tells failure by its result instead of throwing, so that the second package can be tried.
    const install = (browser: string) =>
      spawnSync('apt-get', ['install', '-qq', '-y', '--no-install-recommends', browser, 'fonts-noto-core'], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: environment,
      }).status === 0;
    if (!install('chromium-headless-shell')) install('chromium'); // older releases have only this one
  }
  const now = installedBrowser();
  if (!now) throw new Error('The browser tests need Chromium, Chrome or Edge: install one, or name its program in CHROME_PATH.');
  return now;
}

function installedBrowser(): string | undefined {
  // Taken as it is, without a look at whether it can be run.
  const named = process.env['CHROME_PATH'];
  if (named) return named;
  const folders = (process.env['PATH'] ?? '').split(delimiter);
  // The order of COMMANDS outweighs that of the folders: a headless shell in the last folder is
  // preferred to a `chromium` in the first.
  return [...COMMANDS.flatMap((command) => folders.map((folder) => join(folder, command))), ...APPLICATIONS].find(isProgram);
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
