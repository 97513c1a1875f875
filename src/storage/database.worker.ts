import '@app/core/polyfills';
import initSqlite from '@sqlite.org/sqlite-wasm';
import { DatabaseFailure } from './database.connection';
import { DatabaseEngine } from './database.engine';
import { DatabaseAnswer, DatabaseFile, DatabaseRequest } from './database.remote';

/** A tab that is being reloaded gives its file back within moments; one that keeps it longer is another tab. */
const PATIENCE = 1500;
const PAUSE = 50;

/** With the last one, deleted rows are overwritten. */
const SETTINGS = ['locking_mode=exclusive', 'journal_mode=wal', 'synchronous=normal', 'secure_delete=on'];

/** At once, and not when the page asks for it: a page that is still starting delivers its first message late. */
const opened = open(JSON.parse(name) as DatabaseFile);
opened.catch(() => undefined); // a failure is for whoever asks

let engine: DatabaseEngine;

addEventListener('message', ({ data }: MessageEvent<DatabaseRequest>) => void answer(data).then((reply) => postMessage(reply)));

async function answer(request: DatabaseRequest): Promise<DatabaseAnswer> {
  try {
    let output: unknown;
    if ('open' in request) engine = await opened;
    else if ('query' in request) output = engine.query(...request.query);
    else engine.transact(request.transact);
    return { output, isFull: engine.isFull };
  } catch (error) {
    const { code, message } = error instanceof DatabaseFailure ? error : new DatabaseFailure('failed', String(error));
    return { failure: { code, message } };
  }
}

async function open({ name, location, program, anew }: DatabaseFile): Promise<DatabaseEngine> {
  if (!(await canKeepFiles())) throw new DatabaseFailure('unsupported', 'This browser keeps no files for the app.');
  await claim(name);
  // The other file systems would only be tried, and complained about.
  Object.assign(globalThis, { sqlite3ApiConfig: { disable: { vfs: { opfs: true, 'opfs-vfs': true, 'opfs-wl': true, kvvfs: true } } } });
  const sqlite = await (initSqlite as (options: object) => ReturnType<typeof initSqlite>)({ locateFile: () => program });
  if (anew) await deleteFiles(location);
  try {
    // Without `preserveOnInitFailure` a failed start deletes the files.
    const files = await sqlite.installOpfsSAHPoolVfs({ directory: location, preserveOnInitFailure: true });
    const engine = new DatabaseEngine(sqlite, new files.OpfsSAHPoolDb(`/${name}`));
    for (const setting of SETTINGS) engine.query(`PRAGMA ${setting}`, []);
    return engine;
  } catch (error) {
    if (!isNamed(error, 'QuotaExceededError')) throw error;
    return new DatabaseEngine(sqlite, new sqlite.oo1.DB(':memory:'), true);
  }
}

/** A full storage doesn't even open a file to empty it. */
async function deleteFiles(location: string): Promise<void> {
  const storage = await navigator.storage.getDirectory();
  for (const end = performance.now() + PATIENCE; ;) {
    try {
      return await storage.removeEntry(location, { recursive: true });
    } catch (error) {
      if (isNamed(error, 'NotFoundError')) return;
      if (performance.now() > end) throw error;
    }
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
  }
}

const isNamed = (error: unknown, name: string) => error instanceof Error && error.name === name;

async function canKeepFiles(): Promise<boolean> {
  try {
    await navigator.storage.getDirectory();
    return 'createSyncAccessHandle' in FileSystemFileHandle.prototype;
  } catch {
    return false;
  }
}

/** Makes this tab the only one that uses the file, for as long as the tab lives. */
function claim(name: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const keep = () => {
      resolve();
      return new Promise<void>(() => undefined);
    };
    navigator.locks
      .request(name, { signal: AbortSignal.timeout(PATIENCE) }, keep)
      .catch(() => reject(new DatabaseFailure('in-use', 'The app is open in another tab.')));
  });
}
