import { Batch, Connection, DatabaseFailure, DatabaseFault, QueryResult } from './database.connection';

/** The worker is named after it, in JSON. */
export interface DatabaseFile {
  name: string;
  location: string;
  /** Address of SQLite itself. */
  program: string;
  /** Whether to empty it first. */
  anew: boolean;
}

export type DatabaseRequest = { open: true } | { query: [text: string, values: readonly unknown[]] } | { transact: Batch };
export type DatabaseAnswer = { output: unknown; isFull: boolean } | { failure: { code: DatabaseFault; message: string } };

/** The app's side of the worker that owns the file. Its answers come in the order of the requests. */
export class RemoteConnection implements Connection {
  private readonly worker: Worker;
  private readonly waiting: PromiseWithResolvers<unknown>[] = [];
  isFull = false;

  /** A page that the browser keeps for its back button would keep the worker too, and with it the file. */
  private readonly closeWithPage = () => this.close();

  private constructor(file: DatabaseFile) {
    this.worker = takeWorker(file);
    addEventListener('pagehide', this.closeWithPage);
    this.worker.onmessage = ({ data }: MessageEvent<DatabaseAnswer>) => {
      const request = this.waiting.shift();
      if ('failure' in data) return request?.reject(new DatabaseFailure(data.failure.code, data.failure.message));
      this.isFull = data.isFull;
      request?.resolve(data.output);
    };
    // Without a message, the program itself couldn't be loaded.
    this.worker.onerror = ({ message = 'The program of the database is missing.' }) => this.refuseWaiting(message);
  }

  static async open(file: DatabaseFile): Promise<RemoteConnection> {
    const connection = new RemoteConnection(file);
    try {
      await connection.ask({ open: true });
      return connection;
    } catch (error) {
      connection.close();
      throw error;
    }
  }

  query(text: string, values: readonly unknown[]): Promise<QueryResult> {
    return this.ask({ query: [text, values] }) as Promise<QueryResult>;
  }

  async transact(batch: Batch): Promise<void> {
    await this.ask({ transact: batch });
  }

  close(): void {
    removeEventListener('pagehide', this.closeWithPage);
    this.worker.terminate();
    this.refuseWaiting('The database was closed.');
  }

  private ask(request: DatabaseRequest): Promise<unknown> {
    this.worker.postMessage(request);
    const answer = Promise.withResolvers<unknown>();
    this.waiting.push(answer);
    return answer.promise;
  }

  private refuseWaiting(message: string): void {
    for (const request of this.waiting.splice(0)) request.reject(new DatabaseFailure('failed', message));
  }
}

/** The built page starts the first one itself, while the browser still reads the app's script (scripts/head-start.ts). */
function takeWorker(file: DatabaseFile): Worker {
  const page = globalThis as { databaseWorker?: Worker };
  const started = file.anew ? undefined : page.databaseWorker;
  delete page.databaseWorker;
  return started ?? new Worker(new URL('./database.worker', import.meta.url), { type: 'module', name: JSON.stringify(file) });
}
