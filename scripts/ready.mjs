// Runs before every command, on whatever Node the machine has: installs the dependencies when they are missing or no longer
// those of the lock file. The commands themselves then run on the Node that is one of them.
import { execSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';

const installed = 'node_modules/.installed-lock';
const lock = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');

if (!existsSync(installed) || readFileSync(installed, 'utf8') !== lock) {
  console.log('Installing dependencies, this takes a minute …');
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' });
  writeFileSync(installed, lock);
}
