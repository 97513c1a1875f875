import { inject, Injectable, OnDestroy } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import {
  InfoOfferEntry,
  InfoOfferNotification,
  InvoraNotification,
  InvoraNotificationGroup,
  Received,
  ReceivedShipmentNotification,
  ShipmentNotificationGroup,
} from '@app/core/records/notification';
import { Refusals } from '@app/core/retry-pause';
import { DeviceInfo } from '@app/platform/device-info';
import { InvoraNotificationDao } from '@app/storage/dao/invora-notification.dao';
import { NotificationDao } from '@app/storage/dao/notification.dao';
import { ShipmentNotificationDao } from '@app/storage/dao/shipment-notification.dao';
import {
  NOTIFICATIONS_METHOD_ACKNOTIFICATIONDELIVERY,
  NOTIFICATIONS_METHOD_INFOANDOFFERS,
  NOTIFICATIONS_METHOD_INVORA,
  NOTIFICATIONS_METHOD_MARKASDELETE,
  NOTIFICATIONS_METHOD_MARKASREAD,
  NOTIFICATIONS_SERVICE,
} from '@app/services/backend/api-methods';
import { HttpService } from '@app/services/backend/http.service';
import { isUnreachable } from '@app/services/backend/outage';
import { SyncModule } from '@app/services/sync/data-set';
import { Mark, Marks } from '@app/services/sync/marks';
import { Place, SequentialProcessor } from '@app/services/sync/sequential-processor';
import { UnreadCounters } from './unread-counters.service';
import { UserOperations } from '@app/services/backend/user-operations.service';
import { INFO_AND_OFFERS, NOTIFICATIONS } from '@app/services/backend/user-shapes';

const LOGGED_AS: Place = ['DataSyncService', 'periodicSync'];

/** The lists that don't come with the announcements and offers. */
const LISTS: Partial<Record<string, SyncModule>> = {
  [AppConstants.NOTIFY_TYPE_SHIPMENT]: SyncModules.SHIPMENT_NOTIFICATIONS,
  [AppConstants.NOTIFY_TYPE_INVORA]: SyncModules.INVORA_NOTIFICATIONS,
};

/** Announcements or offers. */
export type InfoOrOffer = typeof AppConstants.NOTIFY_TYPE_INFO | typeof AppConstants.NOTIFY_TYPE_PROMOTION;

/**
 * What the notification centre shows. "Online" asks the backend, "OffLine" gives the list held here, and `set…` builds that
 * list anew from what the phone keeps. Marks are set on the phone first, then at the backend.
 */
@Injectable({ providedIn: 'root' })
export class NotificationsService implements OnDestroy {
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly http = inject(HttpService);
  private readonly infoAndOffers = inject(NotificationDao);
  private readonly invora = inject(InvoraNotificationDao);
  private readonly shipments = inject(ShipmentNotificationDao);
  private readonly marks = inject(Marks);
  private readonly processor = inject(SequentialProcessor);
  private readonly userOperations = inject(UserOperations);

  private infoAndOffersLists: Record<InfoOrOffer, InfoOfferEntry[]> = { I: [], P: [] };
  /** Shipment notifications of which the backend is still to be told. */
  private readonly arrived = new Set<string>();
  /** Those of which it was told, and still doesn't say so itself. */
  private readonly told = new Refusals();
  private shipmentNotificationsList: ShipmentNotificationGroup[] = [];
  private invoraNotificationsList: InvoraNotificationGroup[] = [];

  constructor() {
    // Whoever changes a notification relies on the counters.
    inject(UnreadCounters);
    inject(Events).subscribe(AppConstants.EVENT_LOGOUT, () => this.forgetLists());
  }

  ngOnDestroy(): void {
    this.arrived.clear();
  }

  getInfoAndOffersOnline(): Promise<InfoOfferNotification[] | null> {
    return this.http.call({
      method: NOTIFICATIONS_METHOD_INFOANDOFFERS,
      service: NOTIFICATIONS_SERVICE,
      data: this.user(),
      expects: INFO_AND_OFFERS,
    });
  }

  getInvoraOnline(): Promise<Received<InvoraNotification>[] | null> {
    return this.http.call({
      method: NOTIFICATIONS_METHOD_INVORA,
      service: NOTIFICATIONS_SERVICE,
      data: this.user(),
      expects: NOTIFICATIONS,
    });
  }

  /** Also tells the backend which of the notifications have now arrived. */
  async getShipmentNotificationOnline(): Promise<ReceivedShipmentNotification[] | null> {
    const notifications = await this.userOperations.getShipmentNotificationOnline();
    const pending = notifications?.filter(
      ({ ackDeliveryStatus }) => ackDeliveryStatus?.toUpperCase() === AppConstants.SHIPMENT_NOTIFY_STATUS_PENDING,
    );
    void this.tellArrived(pending?.map(({ _id }) => _id) ?? []);
    return notifications;
  }

  getInfoAndOffersOffLine(notifyType: InfoOrOffer): InfoOfferEntry[] {
    return this.infoAndOffersLists[notifyType];
  }

  getInvoraNotificationOffLine(): InvoraNotificationGroup[] {
    return this.invoraNotificationsList;
  }

  /** Built anew first while something is unread or nothing is held. */
  async getShipmentNotificationOffLine(): Promise<ShipmentNotificationGroup[]> {
    const isUpToDate = this.shipmentNotificationsList.length > 0 && this.globals.getShipmentNotificationsUnreadCount() === 0;
    return isUpToDate ? this.shipmentNotificationsList : this.setShipmentNotification();
  }

  /** An entry for each text in the user's language. */
  async setInfoAndOffers(notifyType: InfoOrOffer): Promise<void> {
    const notifications = await this.infoAndOffers.fetchNotifications(notifyType);
    const { userLanguageCode } = this.globals.currentUser();
    this.infoAndOffersLists[notifyType] = notifications.flatMap(({ _id, ...notification }) =>
      notification.notificationDetails
        .filter(({ language }) => language === userLanguageCode)
        .map(({ title, description }) => ({ ...notification, id: _id, title, contents: description })),
    );
  }

  async setShipmentNotification(): Promise<ShipmentNotificationGroup[]> {
    return (this.shipmentNotificationsList = await this.shipments.fetchNotifications());
  }

  async setInvoraNotification(): Promise<InvoraNotificationGroup[]> {
    return (this.invoraNotificationsList = await this.invora.fetchNotifications());
  }

  /** Never fails: a list that can't be built stays as it was. */
  setInfoAndOffersAll(): Promise<void> {
    return this.processor.processAll(
      [() => this.setInfoAndOffers(AppConstants.NOTIFY_TYPE_PROMOTION), () => this.setInfoAndOffers(AppConstants.NOTIFY_TYPE_INFO)],
      LOGGED_AS,
    );
  }

  /** The same for all lists. */
  setNotificationsData(): Promise<void> {
    return this.processor.processAll(
      [
        () => this.setShipmentNotification(),
        () => this.setInvoraNotification(),
        () => this.setInfoAndOffers(AppConstants.NOTIFY_TYPE_PROMOTION),
        () => this.setInfoAndOffers(AppConstants.NOTIFY_TYPE_INFO),
      ],
      LOGGED_AS,
    );
  }

  async markAsReadNotification(id: string, notifyType: InfoOrOffer): Promise<void> {
    await this.infoAndOffers.markAsRead(id);
    await this.mark('read', id, notifyType);
  }

  async markAsReadShipmentNotification(id: string): Promise<void> {
    await this.shipments.markAsRead(id);
    await this.mark('read', id, AppConstants.NOTIFY_TYPE_SHIPMENT);
  }

  async markAsReadInvora(id: string): Promise<void> {
    await this.invora.markAsRead(id);
    await this.mark('read', id, AppConstants.NOTIFY_TYPE_INVORA);
  }

  /** Leaves the list held here empty until it is built anew, as do the other deletions. */
  async deleteInfoAndOffersNotifcation(id: string, notifyType: InfoOrOffer): Promise<void> {
    await this.infoAndOffers.deleteNotification(id);
    this.infoAndOffersLists[notifyType] = [];
    await this.mark('deleted', id, notifyType);
  }

  async deleteShipmentNotifcation(id: string): Promise<void> {
    await this.shipments.deleteShipmentNotification(id);
    this.shipmentNotificationsList = [];
    await this.mark('deleted', id, AppConstants.NOTIFY_TYPE_SHIPMENT);
  }

  async deleteInvoraNotifcation(id: string): Promise<void> {
    await this.invora.deleteInvoraNotification(id);
    this.invoraNotificationsList = [];
    await this.mark('deleted', id, AppConstants.NOTIFY_TYPE_INVORA);
  }

  private forgetLists(): void {
    this.infoAndOffersLists = { I: [], P: [] };
    this.shipmentNotificationsList = [];
    this.invoraNotificationsList = [];
  }

  private user() {
    const { userId, userCountryCd } = this.globals.currentUser();
    return { userId, countryCd: userCountryCd };
  }

  private mark(kind: Mark['kind'], _id: string, notifyType: string): Promise<void> {
    const method = kind === 'read' ? NOTIFICATIONS_METHOD_MARKASREAD : NOTIFICATIONS_METHOD_MARKASDELETE;
    const data = { _id, userId: this.globals.currentUser().userId, notifyType };
    return this.marks.set({
      list: LISTS[notifyType] ?? SyncModules.NOTIFICATIONS,
      id: _id,
      kind,
      service: NOTIFICATIONS_SERVICE,
      method,
      data,
    });
  }

  /** One after the other: all at once, they would hold up whatever else is asked. The next sync brings again what isn't told. */
  private async tellArrived(ids: readonly string[]): Promise<void> {
    const isTelling = this.arrived.size > 0;
    for (const id of ids) if (this.told.isOver(id)) this.arrived.add(id);
    if (isTelling) return;
    const { userId } = this.globals.currentUser();
    for (const _id of this.arrived) {
      this.told.add(_id);
      const isDown = await this.http
        .request(NOTIFICATIONS_METHOD_ACKNOTIFICATIONDELIVERY, NOTIFICATIONS_SERVICE, { deviceId: this.device.id, _id })
        .then(() => false, isUnreachable);
      if (isDown || this.globals.currentUser().userId !== userId) break;
      this.arrived.delete(_id);
    }
    this.arrived.clear();
  }
}
