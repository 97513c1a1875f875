import { DatabaseRequest, RemoteConnection } from './database.remote';

/** Opens the file and then falls silent, like one that is busy for long. */
class BusyWorker {
  onmessage?: (event: { data: object }) => void;

  postMessage(request: DatabaseRequest): void {
    if ('open' in request) queueMicrotask(() => this.onmessage?.({ data: { output: undefined } }));
  }

  terminate(): void {
    this.onmessage = undefined;
  }
}

describe('connection to the worker that owns the database', () => {
  afterEach(() => vi.unstubAllGlobals());

  it('leaves nobody waiting when it is closed', async () => {
    vi.stubGlobal('Worker', BusyWorker);
    const connection = await RemoteConnection.open({ name: 'test', location: '', program: '', anew: false });
    const waiting = [connection.query('SELECT 1', []), connection.transact({ texts: [], order: [], values: [] })];

    connection.close();

    for (const answer of waiting) await expect(answer).rejects.toMatchObject({ code: 'failed' });
  });
});
