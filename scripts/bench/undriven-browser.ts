import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findBrowser } from '../browser.ts';

export interface UndrivenBrowser {
  slowDown(rate: number): Promise<unknown>;
  open(url: string): Promise<unknown>;
  /** Runs an expression in the page. */
  evaluate<T>(expression: string): Promise<T>;
  close(): Promise<void>;
}

/**
 * A browser with a new profile, as people have it: Playwright's is told of each script and each request, and so reads a large script
 * twice.
 */
export async function openUndrivenBrowser(): Promise<UndrivenBrowser> {
  const profile = mkdtempSync(join(tmpdir(), 'bench-'));
  const flags = ['--headless=new', '--remote-debugging-port=0', `--user-data-dir=${profile}`, '--window-size=390,844', '--no-first-run'];
  if (process.getuid?.() === 0) flags.push('--no-sandbox');
  const browser = spawn(findBrowser(), [...flags, 'about:blank'], { stdio: ['ignore', 'ignore', 'pipe'] });
  const send = await connect(await addressOf(browser.stderr));
  return {
    slowDown: (rate) => send('Emulation.setCPUThrottlingRate', { rate }),
    open: (url) => send('Page.navigate', { url }),
    evaluate: async <T>(expression: string) => {
      const { result } = await send('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true });
      return (result as { value: T }).value;
    },
    close: async () => {
      const ended = once(browser, 'exit');
      void send('Browser.close', {}); // what was started may be a script that only starts the browser
      await ended;
      rmSync(profile, { recursive: true, force: true, maxRetries: 5 });
    },
  };
}

/** The browser says where it listens, and there which pages it has. */
async function addressOf(said: AsyncIterable<Buffer>): Promise<string> {
  let text = '';
  for await (const part of said) {
    text += String(part);
    const [, host] = /ws:\/\/([^/]+)\//.exec(text) ?? [];
    if (!host) continue;
    const pages = (await (await fetch(`http://${host}/json`)).json()) as { type: string; webSocketDebuggerUrl: string }[];
    const page = pages.find(({ type }) => type === 'page');
    if (page) return page.webSocketDebuggerUrl;
  }
  throw new Error(`The browser has no page: ${text}`);
}

type Send = (method: string, params: object) => Promise<Record<string, unknown>>;

async function connect(address: string): Promise<Send> {
  const line = new WebSocket(address);
  await new Promise((resolve) => line.addEventListener('open', resolve));
  const waiting: ((result: Record<string, unknown>) => void)[] = [];
  line.addEventListener('message', ({ data }: MessageEvent<string>) => {
    const { id, result } = JSON.parse(data) as { id?: number; result: Record<string, unknown> };
    if (id !== undefined) waiting[id](result); // without one, the browser says that it closes
  });
  return (method, params) =>
    new Promise((resolve) => {
      line.send(JSON.stringify({ id: waiting.length, method, params }));
      waiting.push(resolve);
    });
}
