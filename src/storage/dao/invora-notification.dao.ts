import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { InvoraNotification, InvoraNotificationGroup, Received } from '@app/core/records/notification';
import { BaseDao } from '../base.dao';
import { INVORA_NOTIFICATION } from '../schema/user-tables';

/** Notices of the billing portal, for countries that have it. */
@Injectable({ providedIn: 'root' })
export class InvoraNotificationDao extends BaseDao {
  private readonly globals = inject(Globals);

  /** Replaces all notices; keeps none where they are off. */
  saveOrUpdate(notices: readonly Received<InvoraNotification>[]): Promise<'success'> {
    const kept = this.globals.isInvoraNotificationsEnabled() ? notices : [];
    return this.replaceRows(
      INVORA_NOTIFICATION,
      kept.map(({ _id, ...notice }) => ({ ...notice, id: _id, isActive: AppConstants.INDICATOR_YES })),
    );
  }

  /** One group with all notices, the newest first; no group when there is none to show. */
  async fetchNotifications(): Promise<InvoraNotificationGroup[]> {
    const data = await this.records<InvoraNotification>(
      `SELECT * FROM TBL_INVORA_NOTIFICATION WHERE isActive = 'Y' ORDER BY createdDt DESC, rowid`,
    );
    return data.length && this.globals.isInvoraNotificationsEnabled() ? [{ data }] : [];
  }

  async getInvoraNotificationsUnreadCount(): Promise<number> {
    if (!this.globals.isInvoraNotificationsEnabled()) return 0;
    return this.count(INVORA_NOTIFICATION, `readStatus = 'N' AND isActive = 'Y'`);
  }

  markAsRead(id: string): Promise<'success'> {
    return this.markRecordAsRead(INVORA_NOTIFICATION.name, 'readStatus', 'id = ?', [id]);
  }

  deleteInvoraNotification(id: string): Promise<'success'> {
    return this.deleteRecord(INVORA_NOTIFICATION.name, 'id = ?', [id]);
  }
}
