import { inject } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { BaseDao } from './base.dao';
import { MissingSets } from './missing-sets';

/** For lists that are the same for everybody in a country. The first page doesn't wait for them, so they may still be on their way. */
export abstract class ReferenceDao extends BaseDao {
  private readonly missing = inject(MissingSets);

  /** What the query finds in a set. "Nothing" is an answer only once the set has come: until then it is fetched, or this fails. */
  protected async recordsOf<T extends object>(
    set: (typeof SyncModules)[keyof typeof SyncModules],
    query: string,
    values?: readonly unknown[],
  ): Promise<T[]> {
    const found = await this.records<T>(query, values);
    return found.length || !(await this.missing.fetch(set)) ? found : this.records<T>(query, values);
  }
}
