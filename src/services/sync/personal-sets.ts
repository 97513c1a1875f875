import { inject } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { AccountNoDao } from '@app/storage/dao/account-no.dao';
import { CommPreferenceDao, InvoraCommPreferenceDao } from '@app/storage/dao/comm-preference.dao';
import { InvoraNotificationDao } from '@app/storage/dao/invora-notification.dao';
import { NotificationDao } from '@app/storage/dao/notification.dao';
import { ShipmentNotificationDao } from '@app/storage/dao/shipment-notification.dao';
import { ShipmentSchedulePickupDao } from '@app/storage/dao/shipment-schedule-pickup.dao';
import { CreatedShipmentsDao } from '@app/storage/dao/shipments/created-shipments.dao';
import { ShipmentsDao } from '@app/storage/dao/shipments/shipments.dao';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { UserSettingsDao } from '@app/storage/dao/user-settings.dao';
import { AddressBookService } from '@app/services/places/address-book.service';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { ProfileService } from '@app/services/account/profile.service';
import { UserOperations } from '@app/services/backend/user-operations.service';
import { dataSet, publishSyncCompleteEvent } from './data-set';
import { Marks } from './marks';
import { SyncError } from './sync-error';

/** What belongs to the person who is signed in. */
export function personalSets() {
  const accounts = inject(AccountNoDao);
  const addressBook = inject(AddressBookService);
  const addresses = inject(UserAddressDao);
  const createdShipments = inject(CreatedShipmentsDao);
  const events = inject(Events);
  const globals = inject(Globals);
  const infoAndOffers = inject(NotificationDao);
  const invoraNotifications = inject(InvoraNotificationDao);
  const invoraPreferences = inject(InvoraCommPreferenceDao);
  const marks = inject(Marks);
  const notifications = inject(NotificationsService);
  const pickups = inject(ShipmentSchedulePickupDao);
  const preferences = inject(CommPreferenceDao);
  const profile = inject(ProfileService);
  const shipmentNotifications = inject(ShipmentNotificationDao);
  const shipments = inject(ShipmentsDao);
  const user = inject(UserOperations);
  const userSettings = inject(UserSettingsDao);
  const publish = publishSyncCompleteEvent();

  return {
    [SyncModules.TOMESHIPMENTS]: dataSet({
      partOf: SyncModules.SHIPMENTS,
      errCode: 'SHPMS01',
      fetch: () => marks.on(SyncModules.TOMESHIPMENTS, user.getShipmentToMeListData()),
      store: (list) => shipments.saveOrUpdateToMe(list),
      publish: () => publish(SyncModules.SHIPMENTS, AppConstants.EVENT_RELOAD_TOMESHIPMETS),
    }),
    // An entry is a tracked shipment, one that the app created, or both. Either can be stored without the other.
    [SyncModules.FROMMESHIPMENTS]: dataSet({
      partOf: SyncModules.SHIPMENTS,
      errCode: 'SHPMSFROM01',
      fetch: () => marks.on(SyncModules.FROMMESHIPMENTS, user.getShipmentFromMeListData()),
      store: async (list) => {
        const tracked = shipments
          .saveOrUpdateFromMe(list)
          .then(() => publish(SyncModules.SHIPMENTS, AppConstants.EVENT_RELOAD_FROMMESHIPMETS));
        const created = createdShipments.replaceShipmentCreations(list).then(
          () => publish(SyncModules.SHIPMENTS, AppConstants.EVENT_RELOAD_FROMMESHIPMENTCREATION),
          (error: unknown) => {
            throw new SyncError('SHPMSCREATE01', error);
          },
        );
        await Promise.all([tracked, created]);
      },
    }),
    [SyncModules.SHIPMENT_SCHEDULEPICKUP]: dataSet({
      errCode: 'SHPMTSCHDLPCKP01',
      fetch: () => marks.on(SyncModules.SHIPMENT_SCHEDULEPICKUP, user.getShipmentSchedulePickupListData()),
      store: (list) => pickups.saveOrUpdateSchedulePickup(list),
      publish: () => publish(SyncModules.SHIPMENTS),
    }),
    [SyncModules.NOTIFICATIONS]: dataSet({
      errCode: 'NTFS01',
      fetch: async () => {
        const reply = await marks.on(SyncModules.NOTIFICATIONS, notifications.getInfoAndOffersOnline());
        return globals.isInfoNotificationsEnabled() || globals.isPromoNotificationsEnabled() ? reply : null;
      },
      store: (list) => infoAndOffers.saveOrUpdate(list),
      publish: async () => {
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_INFO);
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_PROMOTIONS);
        await notifications.setInfoAndOffersAll();
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_INFO_LIST);
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_PROMOTIONS_LIST);
        publish(SyncModules.NOTIFICATIONS);
      },
    }),
    [SyncModules.SHIPMENT_NOTIFICATIONS]: dataSet({
      errCode: 'SHPMTNTFS01',
      fetch: () => marks.on(SyncModules.SHIPMENT_NOTIFICATIONS, notifications.getShipmentNotificationOnline()),
      store: (list) => shipmentNotifications.saveOrUpdate(list),
      publish: async () => {
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_SHIPMENT);
        await notifications.setShipmentNotification();
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_SHIPMENT_LIST);
        publish(SyncModules.NOTIFICATIONS);
      },
    }),
    [SyncModules.INVORA_NOTIFICATIONS]: dataSet({
      errCode: 'SHPMTNTFS01',
      fetch: () => marks.on(SyncModules.INVORA_NOTIFICATIONS, notifications.getInvoraOnline()),
      store: (list) => invoraNotifications.saveOrUpdate(list),
      publish: async () => {
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_INVORA);
        await notifications.setInvoraNotification();
        events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_INVORA_LIST);
        publish(SyncModules.NOTIFICATIONS);
      },
    }),
    [SyncModules.USERADDRESS]: dataSet({
      errCode: 'USRADRS01',
      fetch: () => addressBook.getUserAddressesOnline(),
      store: async (list) => {
        await addresses.replaceAll(list);
        const [userDefaultAddress] = await addresses.getFirstDefaultAddressNew(globals.countryCd());
        globals.setGeneralSettings({ userDefaultAddress });
      },
      publish: () => publish(SyncModules.USERADDRESS),
    }),
    [SyncModules.USERSETTING]: dataSet({
      errCode: 'USRSET01',
      fetch: () => profile.getUserSettingsOnline(),
      store: (settings) => userSettings.saveOrUpdate(settings),
      publish: () => publish(SyncModules.USERSETTING),
    }),
    [SyncModules.EXPRESSACCOUNT]: dataSet({
      errCode: 'EXPACC01',
      fetch: () => user.getTrevikExpressAccountOnline(),
      store: (list) => accounts.replaceAll(list),
      publish: () => publish(SyncModules.EXPRESSACCOUNT, AppConstants.EVENT_RELOAD_EXPRESSACCOUNTS),
    }),
    [SyncModules.COMMPREFERENCE]: dataSet({
      errCode: 'COMMPREF01',
      fetch: () => user.getCommPreferenceListOnline(),
      store: (list) => preferences.saveOrUpdate(list),
      publish: () => publish(SyncModules.COMMPREFERENCE),
    }),
    [SyncModules.INVORA_COMMPREFERENCE]: dataSet({
      errCode: 'COMMPREF01',
      fetch: () => user.getInvoraCommPreferenceListOnline(),
      store: (list) => invoraPreferences.saveOrUpdate(list),
      publish: () => publish(SyncModules.INVORA_COMMPREFERENCE),
    }),
  };
}
