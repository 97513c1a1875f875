import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { ReceivedShipmentNotification, ShipmentNotification, ShipmentNotificationGroup } from '@app/core/records/notification';
import { BaseDao } from '../base.dao';
import { SHIPMENT_NOTIFICATION } from '../schema/user-tables';

/** What happened to shipments to and from the user. */
@Injectable({ providedIn: 'root' })
export class ShipmentNotificationDao extends BaseDao {
  private readonly globals = inject(Globals);

  /** Replaces all notifications by those of the directions that the user's country offers. */
  saveOrUpdate(notifications: readonly ReceivedShipmentNotification[]): Promise<'success'> {
    const { notifyToMeShipmentCountryLvl, notifyFromMeShipmentCountryLvl } = this.globals.notificationSettings();
    const offered: Record<string, boolean> = {
      [AppConstants.SHIPMENT_TYPE_IB]: notifyToMeShipmentCountryLvl === AppConstants.INDICATOR_YES,
      [AppConstants.SHIPMENT_TYPE_OB]: notifyFromMeShipmentCountryLvl === AppConstants.INDICATOR_YES,
    };
    const rows = notifications
      .filter(({ shipmentType }) => offered[shipmentType])
      .map(({ _id, ...notification }) => ({
        ...notification,
        id: _id,
        isActive: AppConstants.INDICATOR_YES,
        // Out of date as soon as the backend has been told.
        ackDeliveryStatus: undefined,
      }));
    return this.replaceRows(SHIPMENT_NOTIFICATION, rows);
  }

  /** A group for each direction that is on, even an empty one, the newest first; no group when there is no notification at all. */
  async fetchNotifications(): Promise<ShipmentNotificationGroup[]> {
    const notifications = await this.records<ShipmentNotification>(
      `SELECT * FROM tbl_shipment_notification WHERE isActive = 'Y' ORDER BY createdDt DESC, rowid`,
    );
    if (!notifications.length) return [];
    const ofType = (type: string) => notifications.filter(({ shipmentType }) => shipmentType === type);
    const groups: ShipmentNotificationGroup[] = [];
    if (!this.globals.isToMeNotificationOff()) groups.push({ shipmentType: 'TO ME', data: ofType(AppConstants.SHIPMENT_TYPE_IB) });
    if (!this.globals.isFromMeNotificationOff()) groups.push({ shipmentType: 'FROM ME', data: ofType(AppConstants.SHIPMENT_TYPE_OB) });
    return groups;
  }

  async getShipmentNotificationsUnreadCount(shipmentType: string): Promise<number> {
    if (this.globals.isToMeNotificationOff() && this.globals.isFromMeNotificationOff()) return 0;
    return this.count(SHIPMENT_NOTIFICATION, `readStatus = 'N' AND isActive = 'Y' AND shipmentType = ?`, [shipmentType]);
  }

  markAsRead(id: string): Promise<'success'> {
    return this.markRecordAsRead(SHIPMENT_NOTIFICATION.name, 'readStatus', 'id = ?', [id]);
  }

  deleteShipmentNotification(id: string): Promise<'success'> {
    return this.deleteRecord(SHIPMENT_NOTIFICATION.name, 'id = ?', [id]);
  }
}
