import { inject } from '@angular/core';
import { Database } from './database';
import { identifier } from './statements';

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
}
