import { Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { CommPreference } from '@app/core/records/comm-preference';
import { Indicator } from '@app/core/records/indicator';
import { BaseDao } from '../base.dao';
import { COMMPREFERENCE, INVORACOMMPREFERENCE } from '../schema/user-tables';

/** How the user wants to hear from the carrier, one row for each channel. */
@Injectable({ providedIn: 'root' })
export class CommPreferenceDao extends BaseDao {
  protected readonly table: typeof COMMPREFERENCE = COMMPREFERENCE;
  /** The channel that the screen tells more about. */
  protected readonly infoChannel: string | undefined = AppConstants.COMM_PREF_PSH;

  /** Replaces all preferences; of two for one channel the first counts. */
  saveOrUpdate(preferences: readonly CommPreference[]): Promise<'success'> {
    const channels = preferences.map(({ commPrefType }) => commPrefType);
    return this.replaceRows(
      this.table,
      preferences.filter(({ commPrefType }, index) => channels.indexOf(commPrefType) === index),
    );
  }

  async getCommPreferenceList(): Promise<CommPreference[]> {
    const preferences = await this.records<CommPreference>(`SELECT * FROM ${this.table.name} ORDER BY rowid`);
    return preferences.map((preference) => ({
      ...preference,
      isChecked: preference.isActive === 'Y',
      isInfo: preference.commPrefType === this.infoChannel,
    }));
  }

  async updateCommPrefIndicator(commPrefType: string, isActive: Indicator): Promise<'success'> {
    await this.database.run(`UPDATE ${this.table.name} SET isActive = ? WHERE commPrefType = ?`, [isActive, commPrefType]);
    return 'success';
  }
}

/** The same for the billing portal. */
@Injectable({ providedIn: 'root' })
export class InvoraCommPreferenceDao extends CommPreferenceDao {
  protected override readonly table = INVORACOMMPREFERENCE;
  protected override readonly infoChannel = undefined;
}
