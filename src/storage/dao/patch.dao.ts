import { Injectable } from '@angular/core';
import { BaseDao } from '../base.dao';

/** Brings the tables of an earlier release into the form that this one expects. */
@Injectable({ providedIn: 'root' })
export class PatchDao extends BaseDao {
  readonly dbVersion = 52;

  /** Runs all statements or, when one fails, none. The database itself notes in the same step that it is patched. */
  alterDb(statements: readonly string[]): Promise<void> {
    return this.database.batch([...statements, `PRAGMA user_version = ${this.dbVersion}`].map((statement) => [statement]));
  }

  /** The version that the last patch led to; 0 when there was none. */
  async patchedVersion(): Promise<number> {
    return (await this.database.first<{ user_version: number }>('PRAGMA user_version'))?.user_version ?? 0;
  }
}
