import { spawn } from 'node:child_process';

/** Runs a program of the project's dependencies, or Node itself, and gives its exit code. It ends at the latest with this one. */
export function run(program: string, args: string[]): Promise<number> {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, { stdio: 'inherit', shell: process.platform === 'win32' });
    process.once('exit', () => child.kill());
    child.on('error', reject);
    child.on('exit', (code) => resolve(code ?? 1));
  });
}
