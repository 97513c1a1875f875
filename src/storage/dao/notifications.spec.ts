/*
 * Runs the three notification DAOs against a test database whose tables are created anew before
 * each test. What a DAO keeps and shows depends on the settings in Globals, so each group of tests
 * sets these first, saves notifications and compares what comes back. Some tests change a setting
 * between saving and reading, to tell filtering on save from filtering on read.
 */
import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { InfoOfferNotification, ReceivedShipmentNotification } from '@app/core/records/notification';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { InitDao } from './init.dao';
import { InvoraNotificationDao } from './invora-notification.dao';
import { NotificationDao } from './notification.dao';
import { ShipmentNotificationDao } from './shipment-notification.dao';

let globals: Globals;

beforeEach(async () => {
  TestBed.configureTestingModule({ providers: [provideTestDatabase(), provideTestDevice(new TestDevice())] });
  globals = TestBed.inject(Globals);
  // The DAOs query these tables, so they have to exist before a test starts.
  await TestBed.inject(InitDao).createTables();
});

describe('announcements and offers', () => {
  const detail = (language: string) => ({ language, title: `Title ${language}`, description: '' });
  // The id becomes the day of publication, so it must be one digit from 1 to 9, and a higher id is
  // newer: '2' is published on 2026-01-02.
  const notification = (_id: string, notifyType: string, others: Partial<InfoOfferNotification> = {}): InfoOfferNotification => ({
    _id,
    notifyType,
    countryCd: 'BE',
    publishDt: `2026-01-0${_id}T08:00:00Z`,
    notificationDetails: [detail('en'), detail('de')],
    readStatus: 'N',
    ...others,
  });
  let dao: NotificationDao;

  beforeEach(() => {
    // This user wants announcements but no offers.
    globals.setUser({ userCountryCd: 'BE', notifyInfo: 'Y', notifyPromotion: 'N' });
    dao = TestBed.inject(NotificationDao);
  });

  it('shows those that the user wants, of their country, the newest first and each once', async () => {
    // Were this one to survive the next save, it would head the list, being dated 9 January.
    await dao.saveOrUpdate([notification('9', 'I')]);
    // '3' is an unwanted offer and '4' is for another country. '1' comes twice, and the later one,
    // with the other url, has to win.
    await dao.saveOrUpdate([
      notification('1', 'I', { url: 'https://old.example.com' }),
      notification('2', 'I'),
      notification('3', 'P'),
      notification('4', 'I', { countryCd: 'FR' }),
      notification('1', 'I', { url: 'https://example.com' }),
    ]);

    expect(await dao.fetchNotifications('I')).toEqual([
      expect.objectContaining(notification('2', 'I')),
      expect.objectContaining(notification('1', 'I', { url: 'https://example.com' })),
    ]);
    expect(await dao.fetchNotifications('P')).toEqual([]);
  });

  it('counts the unread ones that have a text in the language', async () => {
    // The explicit undefined overrides the two default texts when the helper spreads it.
    const withoutTexts = notification('3', 'I', { notificationDetails: undefined });
    await dao.saveOrUpdate([notification('1', 'I'), notification('2', 'I', { notificationDetails: [detail('en')] }), withoutTexts]);
    const counts = () => Promise.all(['en', 'de', 'fr'].map((language) => dao.getNotificationsUnreadCount('BE', language, 'I')));
    // '1' and '2' have an English text and only '1' a German one. '3' is unread too, but without
    // texts it counts in no language.
    expect(await counts()).toEqual([2, 1, 0]);

    await dao.markAsRead('2');
    // '2' has no German text, so reading it lowers only the English count.
    expect(await counts()).toEqual([1, 1, 0]);

    await dao.deleteNotification('1');
    expect(await counts()).toEqual([0, 0, 0]);
    // Reading keeps a row and deleting removes it; '3' is the newer of the two left.
    expect((await dao.fetchNotifications('I')).map(({ _id, readStatus }) => [_id, readStatus])).toEqual([
      ['3', 'N'],
      ['2', 'Y'],
    ]);
  });
});

describe('shipment notifications', () => {
  const toMe: ReceivedShipmentNotification = { _id: '1', shipmentType: 'I', createdDt: '2026-01-01', readStatus: 'N' };
  const fromMe: ReceivedShipmentNotification = { _id: '2', shipmentType: 'O', createdDt: '2026-01-02', readStatus: 'N' };
  let dao: ShipmentNotificationDao;

  // The country's settings decide which directions a save keeps, the general ones whether a
  // direction is shown. All are on here, and a test turns off what it is about.
  beforeEach(() => {
    globals.setNotificationSettings({ notifyToMeShipmentCountryLvl: 'Y', notifyFromMeShipmentCountryLvl: 'Y' });
    globals.setGeneralSettings({ isToMeShipmentEnable: true, isFromMeShipmentEnable: true });
    dao = TestBed.inject(ShipmentNotificationDao);
  });

  // Shortens each group to its name followed by its ids, so an empty group is a name alone.
  const groups = async () => (await dao.fetchNotifications()).map(({ shipmentType, data }) => [shipmentType, ...data.map(({ id }) => id)]);

  it('groups them by direction, an empty direction beside a filled one', async () => {
    // Without a single notification there are no groups at all, not two empty ones.
    expect(await groups()).toEqual([]);

    await dao.saveOrUpdate([fromMe, { ...fromMe, _id: '3', createdDt: '2026-01-03' }]);
    expect(await groups()).toEqual([['TO ME'], ['FROM ME', '3', '2']]);
    expect(await dao.getShipmentNotificationsUnreadCount('O')).toBe(2);
    expect(await dao.getShipmentNotificationsUnreadCount('I')).toBe(0);
  });

  it('leaves out a direction that is off, and counts nothing when both are', async () => {
    await dao.saveOrUpdate([toMe, fromMe]);
    globals.setGeneralSettings({ isFromMeShipmentEnable: false });
    expect(await groups()).toEqual([['TO ME', '1']]);

    // The notification to the user is still stored and unread; the count is 0 because both
    // directions are off.
    globals.setGeneralSettings({ isToMeShipmentEnable: false });
    expect(await dao.getShipmentNotificationsUnreadCount('I')).toBe(0);
  });

  it('keeps none of a direction that the country lacks', async () => {
    globals.setNotificationSettings({ notifyFromMeShipmentCountryLvl: 'N' });
    await dao.saveOrUpdate([toMe, fromMe]);
    // Turned on again before reading, so that FROM ME is listed. Its being empty then proves that
    // the save dropped the notification, not that reading hid it.
    globals.setNotificationSettings({ notifyFromMeShipmentCountryLvl: 'Y' });

    expect(await groups()).toEqual([['TO ME', '1'], ['FROM ME']]);
  });
});

it('shows and keeps notices of the billing portal only where it is offered', async () => {
  const dao = TestBed.inject(InvoraNotificationDao);
  const notices = [
    { _id: '1', createdDt: '2026-01-01', readStatus: 'N' as const },
    { _id: '2', createdDt: '2026-01-02', readStatus: 'N' as const },
  ];
  globals.setNotificationSettings({ notifyInvoraCountryLvl: 'Y' });
  await dao.saveOrUpdate(notices);
  await dao.markAsRead('1');
  expect(await dao.fetchNotifications()).toMatchObject([
    {
      data: [
        { id: '2', readStatus: 'N' },
        { id: '1', readStatus: 'Y' },
      ],
    },
  ]);
  expect(await dao.getInvoraNotificationsUnreadCount()).toBe(1);

  // Both rows are still stored, but neither the list nor the count gives them away while the
  // setting is off.
  globals.setNotificationSettings({ notifyInvoraCountryLvl: 'N' });
  expect(await dao.fetchNotifications()).toEqual([]);
  expect(await dao.getInvoraNotificationsUnreadCount()).toBe(0);

  // A save while the setting is off has to clear the table as well. If it did nothing, the two
  // earlier notices would reappear once the setting is on again.
  await dao.saveOrUpdate(notices);
  globals.setNotificationSettings({ notifyInvoraCountryLvl: 'Y' });
  expect(await dao.fetchNotifications()).toEqual([]);
});
