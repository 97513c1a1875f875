/*
 * Checks with two fake workers, one silent after opening and one that never loads, that pending
 * requests are rejected instead of hanging.
 */
import { DatabaseRequest, RemoteConnection } from './database.remote';

/** Opens the file and then falls silent, like one that is busy for long. */
class BusyWorker {
  onmessage?: (event: { data: object }) => void;

  postMessage(request: DatabaseRequest): void {
    // The answer has to come after this call returns: the connection queues its promise only after
    // posting, so an answer given at once would find nothing to resolve.
    if ('open' in request) queueMicrotask(() => this.onmessage?.({ data: { output: undefined } }));
  }

  terminate(): void {
    this.onmessage = undefined;
  }
}

/** Can't be loaded, which a browser tells without a word. */
class MissingWorker {
  onerror?: (event: object) => void;

  postMessage(): void {
    // An event without `message` makes the connection use its own text.
    queueMicrotask(() => this.onerror?.({}));
  }

  terminate(): void {
    this.onerror = undefined;
  }
}

const FILE = { name: 'test', location: '', program: '', anew: false };

describe('connection to the worker that owns the database', () => {
  afterEach(() => vi.unstubAllGlobals());

  it('leaves nobody waiting when it is closed', async () => {
    vi.stubGlobal('Worker', BusyWorker);
    const connection = await RemoteConnection.open(FILE);
    // Neither is awaited, so both are still queued when the connection closes.
    const waiting = [connection.query('SELECT 1', []), connection.transact({ texts: [], order: [], values: [] })];

    connection.close();

    for (const answer of waiting) await expect(answer).rejects.toMatchObject({ code: 'failed' });
  });

  it('says what is wrong when there is no such worker', async () => {
    vi.stubGlobal('Worker', MissingWorker);

    await expect(RemoteConnection.open(FILE)).rejects.toThrow('The program of the database is missing.');
  });
});
