import { inject } from '@angular/core';
import { Database, Statement } from './database';
import { filled } from './rows';
import { Columns, emptyStatement, Storable, TableOf } from './schema/table';
import { identifier, insertOrReplace } from './statements';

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
    return (await this.database.all<T>(query, values)).map(filled) as T[];
  }

  /** Stores the records, each in place of the row with the same key. */
  protected async storeRows<C extends Columns>(table: TableOf<C>, records: readonly Storable<C>[]): Promise<'success'> {
    await this.database.batch(insertOrReplace<Storable<C>>(table.name, table.columns, records));
    return 'success';
  }

  /** Stores the records in place of all that the table holds, or only of what the `removal` deletes; an interrupted save leaves the old ones. */
  protected async replaceRows<C extends Columns>(
    table: TableOf<C>,
    records: readonly Storable<C>[],
    removal: Statement = [emptyStatement(table)],
  ): Promise<'success'> {
    await this.database.batch([removal, ...insertOrReplace<Storable<C>>(table.name, table.columns, records)]);
    return 'success';
  }
}
