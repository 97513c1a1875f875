import type { Database, PreparedStatement, Sqlite3Static, SqlValue } from '@sqlite.org/sqlite-wasm';
import { Batch, Connection, DatabaseFailure, DatabaseFault, QueryResult } from './database.connection';

const KEPT_STATEMENTS = 200;
/** Bytes; an attachment may need more, but only while it is written. */
const KEPT_ROOM = 1_000_000;

/** Runs statements in an open SQLite database, each text prepared once. */
export class DatabaseEngine implements Connection {
  private readonly statements = new Map<string, PreparedStatement>();
  /** Where the texts of one row lie while it is written. */
  private readonly room = { address: 0, size: 0 };

  constructor(
    private readonly sqlite: Sqlite3Static,
    private database: Database,
    public isFull = false,
  ) {
    // Whoever asked is told of a failure; the console needn't be.
    sqlite.config.warn = () => undefined;
  }

  query(text: string, values: readonly unknown[]): QueryResult {
    return this.explained(() => {
      const rows: unknown[][] = [];
      const statement = this.run(text, values, (found) => rows.push(found.get([])));
      return { columns: statement.columnCount ? statement.getColumnNames() : [], rows };
    });
  }

  transact({ texts, order, values }: Batch): void {
    this.explained(() => {
      this.database.exec('BEGIN IMMEDIATE');
      try {
        order.forEach((text, step) => this.run(texts[text], values[step]));
        this.database.exec('COMMIT');
      } catch (error) {
        // A full or broken disk makes SQLite roll back by itself.
        if (!this.sqlite.capi.sqlite3_get_autocommit(this.database)) this.database.exec('ROLLBACK');
        throw error;
      }
    });
  }

  close(): void {
    this.forget();
    this.database.close();
  }

  private run(
    text: string,
    values: readonly unknown[],
    onRow: (statement: PreparedStatement) => void = () => undefined,
  ): PreparedStatement {
    const statement = this.prepared(text);
    try {
      this.bind(statement, text, values);
      while (statement.step()) onRow(statement);
      return statement;
    } finally {
      statement.resetNoThrow();
    }
  }

  private prepared(text: string): PreparedStatement {
    let statement = this.statements.get(text);
    if (!statement) {
      if (this.statements.size === KEPT_STATEMENTS) this.forget();
      statement = this.database.prepare(text);
      this.statements.set(text, statement);
    }
    return statement;
  }

  private forget(): void {
    for (const statement of this.statements.values()) statement.finalize();
    this.statements.clear();
  }

  /** Texts are written side by side into SQLite's memory: the library's own way, one allocation each, takes ten times as long. */
  private bind(statement: PreparedStatement, text: string, values: readonly unknown[]): void {
    if (values.length !== statement.parameterCount) {
      throw new Error(`${values.length} values for ${statement.parameterCount} placeholders: ${text}`);
    }
    const { wasm } = this.sqlite;
    let address = this.reserve(values);
    values.forEach((value, index) => {
      if (value && typeof value === 'object') throw new Error(`Value ${index + 1} is an object, not text: ${text}`);
      if (typeof value !== 'string') {
        statement.bind(index + 1, (value ?? null) as SqlValue);
        return;
      }
      const size = write(value, wasm.heap8u(), address);
      const { sqlite3_bind_text } = wasm.exports as { sqlite3_bind_text: (...values: unknown[]) => number };
      this.database.checkRc(sqlite3_bind_text(statement.pointer, index + 1, address, size, this.sqlite.capi.SQLITE_STATIC));
      address += size;
    });
  }

  private reserve(values: readonly unknown[]): number {
    const size = values.reduce<number>((sum, value) => (typeof value === 'string' ? sum + value.length * 3 : sum), 1);
    if (size > this.room.size || this.room.size > KEPT_ROOM) {
      this.sqlite.wasm.dealloc(this.room.address);
      // Without memory for the new room there is none: the former one is no longer ours.
      this.room.address = this.room.size = 0;
      this.room.address = this.sqlite.wasm.alloc(size);
      this.room.size = size;
    }
    return this.room.address;
  }

  private explained<T>(work: () => T): T {
    try {
      return work();
    } catch (error) {
      if (this.canGoOnInMemory(error)) return this.explained(work);
      throw new DatabaseFailure(this.faultOf(error), error instanceof Error ? error.message : String(error));
    }
  }

  private faultOf(error: unknown): DatabaseFault {
    const { capi } = this.sqlite;
    return this.isAny(error, capi.SQLITE_CORRUPT, capi.SQLITE_NOTADB) ? 'corrupt' : 'failed';
  }

  /** A file that can be read but not written is left as it is. */
  private canGoOnInMemory(error: unknown): boolean {
    const { capi, oo1 } = this.sqlite;
    if (this.isFull || !this.isAny(error, capi.SQLITE_FULL, capi.SQLITE_IOERR)) return false;
    const copy = new oo1.DB(':memory:');
    const copying = capi.sqlite3_backup_init(copy, 'main', this.database, 'main');
    capi.sqlite3_backup_step(copying, -1);
    if (capi.sqlite3_backup_finish(copying)) return false;
    this.close();
    this.database = copy;
    return (this.isFull = true);
  }

  private isAny(error: unknown, ...codes: number[]): boolean {
    return error instanceof this.sqlite.SQLite3Error && codes.includes(error.resultCode & 0xff);
  }
}

const encoder = new TextEncoder();

/** Writes a text as UTF-8 and gives its size. Calling the browser's encoder takes longer than writing a short text by hand. */
function write(text: string, memory: Uint8Array, address: number): number {
  for (let index = 0; index < text.length; index++) {
    const code = text.charCodeAt(index);
    if (code > 0x7f) return encoder.encodeInto(text, memory.subarray(address)).written;
    memory[address + index] = code;
  }
  return text.length;
}
