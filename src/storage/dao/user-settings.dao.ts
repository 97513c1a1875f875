import { Injectable } from '@angular/core';
import { UserSetting } from '@app/core/records/user-setting';
import { BaseDao } from '../base.dao';
import { USERSETTING } from '../schema/user-tables';

const CHANGEABLE = USERSETTING.columns.filter((column) => column !== '_id');
const INSERT_FIRST = 'INSERT INTO TBL_USERSETTING (_id) SELECT ? WHERE NOT EXISTS (SELECT 1 FROM TBL_USERSETTING)';
const UPDATE = `UPDATE TBL_USERSETTING SET ${CHANGEABLE.map((column) => `${column} = coalesce(?, ${column})`).join(', ')}`;

/** The settings of the signed-in user: one record, under the backend's id. */
@Injectable({ providedIn: 'root' })
export class UserSettingsDao extends BaseDao {
  /** Replaces the record by the first of the list; an empty list changes nothing. */
  async saveOrUpdate(settings: readonly UserSetting[]): Promise<'success'> {
    return settings.length ? this.replaceRows(USERSETTING, settings.slice(0, 1)) : 'success';
  }

  /** Changes only what is given; an empty text clears. Who has no settings yet gets a record. */
  async update(changes: UserSetting): Promise<'success'> {
    await this.database.batch([
      [INSERT_FIRST, [changes._id]],
      [UPDATE, CHANGEABLE.map((column) => changes[column])],
    ]);
    return 'success';
  }

  /** An empty record for a user without settings. */
  async getUserSetting(): Promise<UserSetting> {
    const [setting] = await this.records<UserSetting>('SELECT * FROM TBL_USERSETTING');
    return setting ?? {};
  }
}
