import { TestBed } from '@angular/core/testing';
import { CarrierOptions } from '../../../carrier/carrier';
import { refuse } from '../../../carrier/refusals';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { SecurityService } from '@app/services/session/security.service';
import { InitDao } from '@app/storage/dao/init.dao';
import { InvoraNotificationDao } from '@app/storage/dao/invora-notification.dao';
import { NotificationDao } from '@app/storage/dao/notification.dao';
import { ShipmentNotificationDao } from '@app/storage/dao/shipment-notification.dao';
import { annsPhone } from '@app/testing/signed-in';
import { NotificationsService } from './notifications.service';

const { NOTIFY_TYPE_INFO, NOTIFY_TYPE_PROMOTION } = AppConstants;

async function notificationCentre(options?: CarrierOptions) {
  const phone = await annsPhone(options);
  phone.globals.setGeneralSettings({ isToMeShipmentEnable: true, isFromMeShipmentEnable: true });
  phone.globals.setNotificationSettings({
    notifyInfoCountryLvl: 'Y',
    notifyPromotionCountryLvl: 'Y',
    notifyInvoraCountryLvl: 'Y',
    notifyToMeShipmentCountryLvl: 'Y',
    notifyFromMeShipmentCountryLvl: 'Y',
  });
  const centre = TestBed.inject(NotificationsService);
  const events = TestBed.inject(Events);

  const sync = async () => {
    await TestBed.inject(NotificationDao).saveOrUpdate((await centre.getInfoAndOffersOnline()) ?? []);
    await TestBed.inject(ShipmentNotificationDao).saveOrUpdate((await centre.getShipmentNotificationOnline()) ?? []);
    await TestBed.inject(InvoraNotificationDao).saveOrUpdate((await centre.getInvoraOnline()) ?? []);
    await centre.setNotificationsData();
  };
  await sync();

  /** All that the four tabs show. */
  const shown = async () => [
    ...centre.getInfoAndOffersOffLine(NOTIFY_TYPE_INFO),
    ...centre.getInfoAndOffersOffLine(NOTIFY_TYPE_PROMOTION),
    ...centre.getInvoraNotificationOffLine().flatMap(({ data }) => data),
    ...(await centre.getShipmentNotificationOffLine()).flatMap(({ data }) => data),
  ];
  /** Ends when the backend has been told so often. */
  const told = (method: string, times: number) =>
    vi.waitFor(() => expect(phone.carrier.log.filter((line) => line === `notifications/${method}: 200`)).toHaveLength(times), 4000);
  return { ...phone, centre, events, shown, sync, told };
}

describe('the notification centre', () => {
  it('shows nothing of a user to the next one', async () => {
    const { shown } = await notificationCentre();
    expect((await shown()).length).toBeGreaterThan(0);
    TestBed.inject(Events).subscribe(AppConstants.EVENT_TRUNCATE_TABLE, () => void TestBed.inject(InitDao).truncateUserTables());
    await TestBed.inject(SecurityService).logoutUser();
    expect(await shown()).toEqual([]);
  });

  it('keeps read and deleted what was read and deleted, also after the next sync', async () => {
    const { centre, shown, sync, told } = await notificationCentre();
    const [info] = centre.getInfoAndOffersOffLine(NOTIFY_TYPE_INFO);
    const [offer] = centre.getInfoAndOffersOffLine(NOTIFY_TYPE_PROMOTION);
    const [{ data: bills }] = centre.getInvoraNotificationOffLine();
    const [{ data: toMe }, { data: fromMe }] = await centre.getShipmentNotificationOffLine();

    await centre.markAsReadNotification(info.id, NOTIFY_TYPE_INFO);
    await centre.markAsReadInvora(bills[0].id);
    await centre.markAsReadShipmentNotification(toMe[0].id);
    await centre.deleteInfoAndOffersNotifcation(offer.id, NOTIFY_TYPE_PROMOTION);
    await centre.deleteInvoraNotifcation(bills[1].id);
    await centre.deleteShipmentNotifcation(fromMe[0].id);
    await Promise.all([told('markAsRead', 3), told('markAsDelete', 3)]);

    for (const when of ['on the phone', 'after a sync']) {
      if (when === 'after a sync') await sync();
      else await centre.setNotificationsData();
      const entries = await shown();
      const read = entries.filter(({ readStatus }) => readStatus === 'Y').map(({ id }) => id);
      expect(read, when).toEqual([info.id, bills[0].id, toMe[0].id]);
      for (const { id } of [offer, bills[1], fromMe[0]])
        expect(
          entries.map((entry) => entry.id),
          when,
        ).not.toContain(id);
    }
  });

  it("shows and counts only what there is in the user's language", async () => {
    const { centre, events, globals } = await notificationCentre();
    globals.setUser({ userLanguageCode: 'de' });
    await centre.setInfoAndOffersAll();
    events.publish(AppConstants.EVENT_CHANGE_LABEL, 'de');

    expect(centre.getInfoAndOffersOffLine(NOTIFY_TYPE_INFO).map(({ title }) => title)).toEqual(['Annahmestellen länger geöffnet']);
    await vi.waitFor(() => expect(globals.notificationSettings().infosNotificationsUnreadCount).toBe(1));
  });

  it('tells the backend once that a notification about a shipment has arrived', async () => {
    const { carrier, shown, sync, told } = await notificationCentre();
    const arrived = (await shown()).filter((entry) => 'awbNumber' in entry).length;
    await told('ackNotificationDelivery', arrived);

    await sync();

    const ids = carrier.sent.filter(({ name }) => name === 'notifications/ackNotificationDelivery').map(({ body }) => body?.data['_id']);
    expect(ids).toEqual([...new Set(ids)]);
  });

  it('tells the backend of all the others when it fails to take one', async () => {
    let asked = 0;
    const takeAllButFirst = () => (asked++ ? { statusCode: '200' } : refuse('Server Error', { statusCode: 500 }));
    const { shown, told } = await notificationCentre({ operations: { 'notifications/ackNotificationDelivery': takeAllButFirst } });

    await told('ackNotificationDelivery', (await shown()).filter((entry) => 'awbNumber' in entry).length - 1);
  });

  it('recounts what is unread and asks for a new badge, but leaves alone what the country has switched off', async () => {
    const { events, globals } = await notificationCentre();
    globals.setNotificationSettings({ notifyInvoraCountryLvl: 'N', invoraNotificationsUnreadCount: 7 });
    const badge = vi.fn();
    events.subscribe(AppConstants.EVENT_UPDATE_ICON_BADGE, badge);

    events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_INVORA);
    events.publish(AppConstants.EVENT_RELOAD_NOTIFICATION_SHIPMENT);

    await vi.waitFor(() => expect(badge).toHaveBeenCalledTimes(2));
    expect(globals.getShipmentNotificationsUnreadCount()).toBeGreaterThan(0);
    expect(globals.notificationSettings().invoraNotificationsUnreadCount).toBe(7);
  });
});
