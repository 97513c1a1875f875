import { inject, Injectable, InjectionToken, OnDestroy, signal } from '@angular/core';
import { becomesVisible } from '@app/platform/becomes-visible';
import { Batch, Connection, DatabaseFailure, DatabaseFault } from './database.connection';
import { RemoteConnection } from './database.remote';
import { DB_LOCATION, DB_NAME } from './db-schema';

/** An SQL text and what its placeholders stand for; a missing value is stored as NULL. */
export type Statement = readonly [text: string, values?: readonly unknown[]];

export type Availability = 'opening' | 'ready' | DatabaseFault;

/** Opens the file in the app's own storage, emptied when it is to begin `anew`; tests open one in memory. */
export const OPEN_CONNECTION = new InjectionToken<(anew: boolean) => Promise<Connection>>('OPEN_CONNECTION', {
  factory: () => (anew) => {
    const program = new URL('assets/sqlite3.wasm', document.baseURI).href;
    return RemoteConnection.open({ name: DB_NAME, location: DB_LOCATION, program, anew });
  },
});

/**
 * The device database. Statements run one at a time, in the order in which they are issued, whoever issues them; nobody has to wait
 * for one statement before issuing the next. What can't be done throws a `DatabaseFailure`.
 */
@Injectable({ providedIn: 'root' })
export class Database implements OnDestroy {
  private readonly openConnection = inject(OPEN_CONNECTION);
  private readonly state = signal<Availability>('opening');
  private readonly full = signal(false);
  private connection?: Promise<Connection>;

  /** The storage has no room left: what is saved from now on goes with the app. */
  readonly isFull = this.full.asReadonly();

  /** Anything but `opening` and `ready` is for the screen to tell: nothing is saved then. */
  readonly availability = this.state.asReadonly();

  /** How often a user's data was removed in this run. */
  removals = 0;

  /** How often anything was written. Whoever has read something may see by it that nobody has changed it since. */
  writes = 0;

  /** The connection ends when the page is left. Statements wait until it is shown again, if it ever is. */
  private readonly waitForPage = () => {
    const shown = new Promise((resolve) => addEventListener('pageshow', resolve, { once: true }));
    this.connection = Promise.all([this.close(), shown]).then(() => this.connect(false));
    this.connection.catch(() => undefined); // `availability` tells it
  };

  constructor() {
    addEventListener('pagehide', this.waitForPage);
  }

  /** Opens the database, which the first statement does as well; after a failure, tries again. */
  async open(): Promise<void> {
    if (this.state() !== 'opening' && this.state() !== 'ready') await this.close();
    await this.connected();
  }

  /** Gives up all that is stored, for a file that can't be read or emptied any more, and opens an empty one. What was asked before is answered. */
  async startOver(): Promise<void> {
    const last = this.connection?.then((connection) => connection.query('SELECT 1', []));
    // At once, or a statement issued meanwhile would open the old file again.
    this.connection = this.close(last).then(() => this.connect(true));
    await this.connection;
  }

  /** Every row that the query finds, keyed by column name. */
  async all<T>(text: string, values: readonly unknown[] = []): Promise<T[]> {
    const { columns, rows } = await this.execute((connection) => connection.query(text, values));
    return rows.map((row) => Object.fromEntries(columns.map((column, index) => [column, row[index]])) as T);
  }

  /** The first row that the query finds. */
  async first<T>(text: string, values?: readonly unknown[]): Promise<T | undefined> {
    const [row] = await this.all<T>(text, values);
    return row;
  }

  /** Runs one statement that finds nothing. */
  async run(text: string, values: readonly unknown[] = []): Promise<void> {
    this.writes++;
    await this.execute((connection) => connection.query(text, values));
  }

  /** Runs the statements as one transaction and resolves when it is stored. When one of them fails, none has happened. */
  async batch(statements: readonly Statement[]): Promise<void> {
    this.writes++;
    const batch = pack(statements);
    await this.execute((connection) => connection.transact(batch));
  }

  ngOnDestroy(): void {
    removeEventListener('pagehide', this.waitForPage);
    void this.close();
  }

  private async close(last?: Promise<unknown>): Promise<void> {
    const former = this.connection;
    this.connection = undefined;
    await last?.catch(() => undefined);
    (await former?.catch(() => undefined))?.close();
  }

  private async execute<T>(work: (connection: Connection) => T | Promise<T>): Promise<T> {
    const connection = await this.connected();
    try {
      const result = await work(connection);
      this.full.set(connection.isFull);
      return result;
    } catch (error) {
      if (error instanceof DatabaseFailure && error.code === 'corrupt') this.state.set('corrupt');
      throw error;
    }
  }

  private connected(): Promise<Connection> {
    return (this.connection ??= this.connect(false));
  }

  private async connect(anew: boolean): Promise<Connection> {
    this.state.set('opening');
    try {
      const connection = await this.openConnection(anew);
      this.full.set(connection.isFull);
      this.state.set('ready');
      return connection;
    } catch (error) {
      const fault = error instanceof DatabaseFailure ? error.code : 'failed';
      this.state.set(fault);
      if (fault === 'in-use') beginAnewWhenFree().catch(() => undefined);
      throw error;
    }
  }
}

/**
 * The other tab's lock on the file goes when the tab does. Who is signed in, and all else that this page knows, may have changed by then.
 * A tab that nobody looks at waits: the other one may only be being reloaded.
 */
async function beginAnewWhenFree(): Promise<void> {
  do {
    await becomesVisible();
    await navigator.locks.request(DB_NAME, () => undefined);
  } while (document.hidden);
  location.reload();
}

function pack(statements: readonly Statement[]): Batch {
  const texts = new Map<string, number>();
  const order = statements.map(([text]) => {
    const known = texts.get(text) ?? texts.size;
    texts.set(text, known);
    return known;
  });
  return { texts: [...texts.keys()], order, values: statements.map(([, values = []]) => values) };
}
