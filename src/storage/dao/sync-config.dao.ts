import { Injectable } from '@angular/core';
import { Indicator } from '@app/core/records/indicator';
import { BaseDao } from '../base.dao';
import { SyncClause } from '../db-schema';
import { DATA_SYNC_CONFIG } from '../schema/reference-tables';

/** In which passes a module is synced. */
export interface SyncModuleConfig {
  _id: string;
  module: string;
  isStartup?: Indicator;
  isPeriodic?: Indicator;
  isIndividualPeroidic?: Indicator;
  interval?: number;
}

@Injectable({ providedIn: 'root' })
export class SyncConfigDao extends BaseDao {
  /** Replaces the configuration; no module counts as synced afterwards. */
  saveOrUpdateSyncConfigData(configs: readonly SyncModuleConfig[]): Promise<'success'> {
    const rows = configs.map(({ _id, isStartup, isIndividualPeroidic, ...config }) => ({
      ...config,
      id: _id,
      isstartup: isStartup,
      isindividualperoidic: isIndividualPeroidic,
    }));
    return this.replaceRows(DATA_SYNC_CONFIG, rows);
  }

  /** The modules of one pass, in the order in which the backend sent them. */
  getSyncModules(clause: SyncClause): Promise<SyncModuleConfig[]> {
    return this.records(
      `SELECT id AS _id, module, isstartup AS isStartup, isPeriodic, isindividualperoidic AS isIndividualPeroidic, interval
       FROM DATA_SYNC_CONFIG WHERE ${clause} ORDER BY rowid`,
    );
  }

  /** Null for a module that was never synced, an empty text for one without configuration. */
  async getLastSyncTime(module: string): Promise<string | null> {
    const row = await this.database.first<{ last_sync_done: string | null }>(
      'SELECT last_sync_done FROM DATA_SYNC_CONFIG WHERE module = ? ORDER BY rowid',
      [module],
    );
    return row ? row.last_sync_done : '';
  }

  async updateLastSyncTime(module: string, time: string): Promise<'success'> {
    await this.database.run('UPDATE DATA_SYNC_CONFIG SET last_sync_done = ? WHERE module = ?', [time, module]);
    return 'success';
  }
}
