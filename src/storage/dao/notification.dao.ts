/*
 * Keeps announcements and offers in one table and reads them back by country and kind. Saving
 * drops the kinds that the current user has turned off and packs the texts of a notification into
 * JSON; one private query unpacks them for both the list and the unread count, so that these two
 * work on the same rows. Reading and deleting address a row by its id.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { InfoOfferNotification } from '@app/core/records/notification';
import { BaseDao } from '../base.dao';
import { NOTIFICATION } from '../schema/user-tables';

/**
 * In the table the key is `id` instead of `_id`, and the texts are one JSON column.
 */
type StoredNotification = Omit<InfoOfferNotification, '_id' | 'notificationDetails'> & { id: string; notificationDetails?: string };

/** Announcements and offers. */
@Injectable({ providedIn: 'root' })
export class NotificationDao extends BaseDao {
  private readonly globals = inject(Globals);

  /** Replaces all notifications by those of the kinds that the user wants. */
  saveOrUpdate(notifications: readonly InfoOfferNotification[]): Promise<'success'> {
    const { notifyInfo, notifyPromotion } = this.globals.currentUser();
    // A kind other than these two has no entry here, so the filter drops it. The choice is applied
    // on saving and not on reading: a changed setting shows with the next save.
    const wanted: Record<string, boolean> = {
      [AppConstants.NOTIFY_TYPE_INFO]: notifyInfo === AppConstants.IS_INFO,
      [AppConstants.NOTIFY_TYPE_PROMOTION]: notifyPromotion === AppConstants.IS_PROMOTION,
    };
    const rows = notifications
      .filter(({ notifyType }) => wanted[notifyType])
      .map(({ _id, notificationDetails, ...notification }) => ({
        ...notification,
        id: _id,
        notificationDetails: JSON.stringify(notificationDetails ?? []),
        isActive: AppConstants.INDICATOR_YES,
      }));
    return this.replaceRows(NOTIFICATION, rows);
  }

  /** Those for the user's country in all their languages, the newest first. */
  fetchNotifications(notifyType: string): Promise<InfoOfferNotification[]> {
    return this.notifications(this.globals.currentUser().userCountryCd, notifyType);
  }

  /** Counts the unread texts in the language: a notification that has none isn't shown either. */
  async getNotificationsUnreadCount(countryCd: string, languageCode: string, notifyType: string): Promise<number> {
    // Unread notifications with texts in en and de, and in en alone, count 2 for en and 1 for de.
    const notifications = await this.notifications(countryCd, notifyType);
    return notifications
      .filter(({ readStatus }) => readStatus === AppConstants.INDICATOR_NO)
      .flatMap(({ notificationDetails }) => notificationDetails)
      .filter(({ language }) => language === languageCode).length;
  }

  markAsRead(id: string): Promise<'success'> {
    return this.markRecordAsRead(NOTIFICATION.name, 'readStatus', 'id = ?', [id]);
  }

  deleteNotification(id: string): Promise<'success'> {
    return this.deleteRecord(NOTIFICATION.name, 'id = ?', [id]);
  }

  private async notifications(countryCd: string | undefined, notifyType: string): Promise<InfoOfferNotification[]> {
    const rows = await this.records<StoredNotification>(
      `SELECT * FROM TBL_NOTIFICATION WHERE countryCd = ? AND notifyType = ? AND isActive = 'Y' ORDER BY publishDt DESC, rowid`,
      [countryCd, notifyType],
    );
    // JSON.parse throws on an empty text, hence `||` and not `??`.
    return rows.map(({ id, notificationDetails, ...notification }) => ({
      ...notification,
      _id: id,
      notificationDetails: JSON.parse(notificationDetails || '[]') as InfoOfferNotification['notificationDetails'],
    }));
  }
}
