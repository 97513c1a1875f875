import { Failure } from '@app/core/failure';

/** Why the database can't be used. `failed` is everything that isn't one of the others; its message says what. */
export type DatabaseFault = 'in-use' | 'unsupported' | 'corrupt' | 'failed';

export class DatabaseFailure extends Failure {
  constructor(
    override readonly code: DatabaseFault,
    message: string,
  ) {
    super(code);
    this.name = 'DatabaseFailure';
    this.message = message;
  }
}

/** What a query found: the column names once, then the values of each row. */
export interface QueryResult {
  columns: string[];
  rows: unknown[][];
}

/** The steps of a transaction, packed so that a text that runs ten thousand times travels and is prepared once. */
export interface Batch {
  texts: string[];
  /** For each step, which of the texts it runs. */
  order: number[];
  /** For each step, what it binds. */
  values: (readonly unknown[])[];
}

/** Where the statements run: in a worker in the app, in the same process in tests. Calls are answered in the order in which they came. */
export interface Connection {
  /** The storage has no room left: the rows are in memory only, and go with the app. */
  readonly isFull: boolean;
  query(text: string, values: readonly unknown[]): QueryResult | Promise<QueryResult>;
  transact(batch: Batch): void | Promise<void>;
  close(): void;
}
