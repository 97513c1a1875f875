import { Injectable } from '@angular/core';
import { InfoAlert } from '@app/core/records/info-alert';
import { BaseDao } from '../base.dao';
import { INFO_ALERTS } from '../schema/reference-tables';

/** Messages of the user's country. */
@Injectable({ providedIn: 'root' })
export class InfoAlertsDao extends BaseDao {
  /** Replaces all messages. */
  saveOrUpdate(alerts?: readonly Partial<InfoAlert>[] | null): Promise<'success'> {
    return this.replaceRows(INFO_ALERTS, alerts ?? []);
  }

  getSortedInfoAlerts(): Promise<InfoAlert[]> {
    return this.database.all(
      `SELECT coalesce(message, '') AS message, coalesce(seq, 0) AS seq FROM TBL_INFO_ALERTS ORDER BY CAST(seq AS NUMERIC), rowid`,
    );
  }

  verifyInfoAlertsExist(): Promise<boolean> {
    return this.holds(INFO_ALERTS);
  }
}
