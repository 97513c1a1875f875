import { inject } from '@angular/core';
import { isWhole } from '@app/core/partial-list';
import { Database, Statement } from './database';
import { Columns, emptyStatement, Storable, Table, TableOf } from './schema/table';
import { identifier, insertOrReplace, removalOfSame } from './statements';

/** What all access objects share. Names of tables and columns are the schema's, conditions are constants with a "?" for each value. */
export abstract class BaseDao {
  protected readonly database = inject(Database);

  async markRecordAsRead(table: string, column: string, condition: string, values: readonly unknown[]): Promise<'success'> {
    await this.database.run(`UPDATE ${identifier(table)} SET ${identifier(column)} = 'Y' WHERE ${condition}`, values);
    return 'success';
  }

  async deleteRecord(table: string, condition: string, values: readonly unknown[]): Promise<'success'> {
    await this.database.run(`DELETE FROM ${identifier(table)} WHERE ${condition}`, values);
    return 'success';
  }

  /** What the query finds; a column without a value is a field left out. */
  protected async records<T extends object>(query: string, values?: readonly unknown[]): Promise<T[]> {
    return (await this.database.all<T>(query, values)).map(filled);
  }

  protected async count({ name }: Table, condition: string, values?: readonly unknown[]): Promise<number> {
    const [{ count }] = await this.database.all<{ count: number }>(`SELECT count(*) AS count FROM ${name} WHERE ${condition}`, values);
    return count;
  }

  /** Whether the table has a row, or one that matches. */
  protected async holds({ name }: Table, condition = 'true', values?: readonly unknown[]): Promise<boolean> {
    return !!(await this.database.first(`SELECT 1 FROM ${name} WHERE ${condition} LIMIT 1`, values));
  }

  /**
   * Writes what follows from what is read, which is read again when anything was written in between. When the user's data was removed then,
   * nothing is written: that would bring some of it back.
   */
  protected async afterReading<T>(read: () => Promise<T>, write: (found: T) => Promise<'success'>): Promise<'success'> {
    const { removals } = this.database;
    for (;;) {
      const { writes } = this.database;
      const found = await read();
      if (removals !== this.database.removals) return 'success';
      if (writes === this.database.writes) return write(found);
    }
  }

  /** Stores the records, each in place of the row with the same key. */
  protected async storeRows<C extends Columns>(table: TableOf<C>, records: readonly Storable<C>[]): Promise<'success'> {
    await this.database.batch(storing(table, records));
    return 'success';
  }

  /** Stores the records in place of all that the table holds, or only of what the `removal` deletes. */
  protected async replaceRows<C extends Columns>(
    table: TableOf<C>,
    records: readonly Storable<C>[],
    removal: Statement = [emptyStatement(table)],
  ): Promise<'success'> {
    return this.takeOver(records, [removal], storing(table, records));
  }

  /** Stores a list of the backend, and removes what it no longer has, unless it came in part. An interrupted save leaves all as it was. */
  protected async takeOver(list: readonly unknown[], removal: readonly Statement[], stored: readonly Statement[]): Promise<'success'> {
    await this.database.batch([...(isWhole(list) ? removal : []), ...stored]);
    return 'success';
  }
}

function storing<C extends Columns>(table: TableOf<C>, records: readonly Storable<C>[]): Statement[] {
  const renewal = table.knownBy ? [removalOfSame<Storable<C>>(table.name, table.knownBy, records)] : [];
  return [...renewal, ...insertOrReplace<Storable<C>>(table.name, table.columns, records)];
}

function filled<T extends object>(row: T): T {
  return Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null)) as T;
}
