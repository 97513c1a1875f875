import { spawn } from 'node:child_process';

/** Runs a program of the project's dependencies, or Node itself, and gives its exit code. */
export function run(program: string, args: string[]): Promise<number> {
  return new Promise((resolve, reject) => {
    const child = spawn(program, args, { stdio: 'inherit', shell: process.platform === 'win32' });
    child.on('error', reject);
    child.on('exit', (code) => resolve(code ?? 1));
  });
}
