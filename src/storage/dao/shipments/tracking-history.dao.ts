import { Injectable } from '@angular/core';
import { getTodayDeviceOffset } from '@app/core/utils/date-util';
import { getCurrentDate } from '@app/core/utils/date-now';
import { BaseDao } from '../../base.dao';
import { SHIPMENT_RETRIEVAL_LIMIT } from '../../db-schema';
import { TRACKING } from '../../schema/user-tables';
import { updateOrInsert } from '../../statements';

export interface TrackingEntry {
  /** "0" for a guest. */
  user_id: string;
  airWayBill: string;
  /** YYYY-MM-DD HH:mm:ss */
  search_date: string;
}

/** The waybills that somebody searched for. */
@Injectable({ providedIn: 'root' })
export class TrackingHistoryDao extends BaseDao {
  /** Puts the waybill on top of the user's history. */
  async saveTracking(entry: Omit<TrackingEntry, 'search_date'>): Promise<'success'> {
    const searched = { ...entry, search_date: getTodayDeviceOffset() };
    await this.database.batch(updateOrInsert(TRACKING.name, ['user_id', 'airWayBill'], TRACKING.columns, [searched]));
    return 'success';
  }

  /** The latest first, 50 from the offset on. */
  getTrackingDetails({ user_id, offset }: { user_id: string; offset: number }): Promise<TrackingEntry[]> {
    return this.records(
      `SELECT * FROM TBL_TRACK_SHIPMENT WHERE user_id = ?
        ORDER BY datetime(search_date) DESC, rowid DESC LIMIT ${SHIPMENT_RETRIEVAL_LIMIT} OFFSET ?`,
      [user_id, offset],
    );
  }

  deleteTracking({ user_id, airWayBill }: Omit<TrackingEntry, 'search_date'>): Promise<'success'> {
    return this.deleteRecord(TRACKING.name, 'user_id = ? AND airWayBill = ?', [user_id, airWayBill]);
  }

  deleteTrackingsOf(user_id: string): Promise<'success'> {
    return this.deleteRecord(TRACKING.name, 'user_id = ?', [user_id]);
  }

  /** Forgets what was searched for more than some days ago. */
  async cleanupTracking(days: number): Promise<'success'> {
    await this.database.run(`DELETE FROM TBL_TRACK_SHIPMENT WHERE datetime(search_date) <= date(?, ?)`, [getCurrentDate(), `-${days} day`]);
    return 'success';
  }
}
