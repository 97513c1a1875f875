import { inject, Injectable } from '@angular/core';
import { PlainChannel } from '@app/core/channel-values/channel-values';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { NotificationSettings } from '@app/core/globals/notification-settings';
import { InvoraNotificationDao } from '@app/storage/dao/invora-notification.dao';
import { NotificationDao } from '@app/storage/dao/notification.dao';
import { ShipmentNotificationDao } from '@app/storage/dao/shipment-notification.dao';
import { ShipmentCountsService } from '@app/services/tracking/shipment-counts.service';

interface Counter {
  /** Tells that there may be more or fewer. */
  channel: PlainChannel;
  name: keyof NotificationSettings;
  isOn: () => boolean;
  count: () => Promise<number>;
}

/** Keeps the numbers of unread notifications and shipments in Globals right, from its creation on. */
@Injectable({ providedIn: 'root' })
export class UnreadCounters {
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly infoAndOffers = inject(NotificationDao);
  private readonly invora = inject(InvoraNotificationDao);
  private readonly listed = inject(ShipmentCountsService);
  private readonly shipments = inject(ShipmentNotificationDao);

  private readonly counters: Counter[] = [
    {
      channel: AppConstants.EVENT_RELOAD_NOTIFICATION_INFO,
      name: 'infosNotificationsUnreadCount',
      isOn: () => this.globals.isInfoNotificationsEnabled(),
      count: () => this.unreadInfoOrOffers(AppConstants.NOTIFY_TYPE_INFO),
    },
    {
      channel: AppConstants.EVENT_RELOAD_NOTIFICATION_PROMOTIONS,
      name: 'promosNotificationsUnreadCount',
      isOn: () => this.globals.isPromoNotificationsEnabled(),
      count: () => this.unreadInfoOrOffers(AppConstants.NOTIFY_TYPE_PROMOTION),
    },
    {
      channel: AppConstants.EVENT_RELOAD_NOTIFICATION_SHIPMENT,
      name: 'shipmentsToMeNotificationsUnreadCount',
      isOn: () => !this.globals.isToMeNotificationOff(),
      count: () => this.shipments.getShipmentNotificationsUnreadCount(AppConstants.SHIPMENT_TYPE_IB),
    },
    {
      channel: AppConstants.EVENT_RELOAD_NOTIFICATION_SHIPMENT,
      name: 'shipmentsFromMeNotificationsUnreadCount',
      isOn: () => !this.globals.isFromMeNotificationOff(),
      count: () => this.shipments.getShipmentNotificationsUnreadCount(AppConstants.SHIPMENT_TYPE_OB),
    },
    {
      channel: AppConstants.EVENT_RELOAD_NOTIFICATION_INVORA,
      name: 'invoraNotificationsUnreadCount',
      isOn: () => this.globals.isInvoraNotificationsEnabled(),
      count: () => this.invora.getInvoraNotificationsUnreadCount(),
    },
    {
      channel: AppConstants.EVENT_RELOAD_TOMESHIPMETS,
      name: 'shipmentsToMeUnreadCount',
      isOn: () => !this.globals.isToMeNotificationOff(),
      count: () => this.listed.getToMeShipmentsCount(),
    },
    {
      channel: AppConstants.EVENT_RELOAD_FROMMESHIPMETS,
      name: 'shipmentsFromMeUnreadCount',
      isOn: () => !this.globals.isFromMeNotificationOff(),
      count: () => this.listed.getFromMeShipmentsCount(),
    },
    {
      channel: AppConstants.EVENT_RELOAD_FROMMESHIPMENTCREATION,
      name: 'shipmentCreationUnreadCount',
      isOn: () => true,
      count: () => this.listed.getFromMeShipmentCreationCount(),
    },
  ];

  constructor() {
    for (const counter of this.counters) this.events.subscribe(counter.channel, () => void this.recount(counter));
    // These lists show what there is in the user's language
    this.events.subscribe(AppConstants.EVENT_CHANGE_LABEL, () => {
      this.events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_INFO);
      this.events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_PROMOTIONS);
    });
  }

  /** A number that isn't counted, or can't be, stays as it was. */
  private async recount({ name, isOn, count }: Counter): Promise<void> {
    if (!isOn()) return;
    try {
      this.globals.setNotificationSettings({ [name]: await count() });
      this.events.publish(AppConstants.EVENT_UPDATE_ICON_BADGE);
    } catch (error) {
      console.error(`UnreadCounters: no new ${name}`, error);
    }
  }

  private unreadInfoOrOffers(notifyType: string): Promise<number> {
    const { userCountryCd = '', userLanguageCode = '' } = this.globals.currentUser();
    return this.infoAndOffers.getNotificationsUnreadCount(userCountryCd, userLanguageCode, notifyType);
  }
}
