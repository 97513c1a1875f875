/*
 * Runs ShipmentsDao against a test database whose tables are set up before each test. Lists go in
 * through the DAO as the backend would send them, built by toMe and fromMe, while stored reads the
 * table with plain SQL, so the expectations show what was written and not what a reading method
 * makes of it. Both directions share one table, so a list for one must leave the rows of the other
 * alone.
 */
import { TestBed } from '@angular/core/testing';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';
import { Shipment } from '@app/core/records/shipment';
import { provideTestDatabase } from '@app/testing/database';
import { Database } from '../../database';
import { InitDao } from '../init.dao';
import { checkHasStatus } from './has-status';
import { ShipmentsDao } from './shipments.dao';

/**
 * A calendar day in UTC without a time: at 2026-03-23T05:00Z, 21 gives 2026-03-02.
 */
const daysAgoInUtc = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString().slice(0, 10);

describe('tracked shipments on the phone', () => {
  let database: Database;
  let dao: ShipmentsDao;

  // The given fields win over the defaults even when they are undefined, which is how a test takes
  // the id away.
  const toMe = (airWayBill: string, fields: Partial<Shipment> = {}): Shipment => ({
    ...{ _id: `id ${airWayBill}`, airWayBill, isShipmentToMe: 'Y' },
    ...fields,
  });
  const fromMe = (airWayBill: string, fields: FromMeShipmentCreation = {}): FromMeShipmentCreation => ({
    ...{ _id: `id ${airWayBill}`, airWayBill },
    ...fields,
  });
  // Puts row after row into one flat array, so two rows of three columns give six values. Sorting
  // by waybill and id makes the result independent of the order of insertion.
  const stored = async (columns = 'airWayBill') =>
    (await database.all<object>(`SELECT ${columns} FROM TBL_SHIPMENTS ORDER BY airWayBill, _id`)).flatMap((row) => Object.values(row));

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    await TestBed.inject(InitDao).createTables();
    database = TestBed.inject(Database);
    dao = TestBed.inject(ShipmentsDao);
  });

  it('are what the backend lists last, each direction by itself', async () => {
    await dao.saveOrUpdateFromMe([fromMe('1'), fromMe('2')]);
    await dao.saveOrUpdateToMe([toMe('3'), toMe('4'), toMe('4', { _id: 'second' })]);
    // Rows are matched by id and waybill together, so of the two rows for waybill 4 only the one
    // named here stays.
    await dao.saveOrUpdateToMe([toMe('4'), toMe('5')]);
    expect(await stored()).toEqual(['1', '2', '4', '5']);

    // An empty list is a whole list too, so 1 and 2 go.
    await dao.saveOrUpdateFromMe([]);
    expect(await stored()).toEqual(['4', '5']);
  });

  it('don’t double when the backend gives them no id', async () => {
    await dao.saveOrUpdateToMe([toMe('1', { _id: undefined })]);
    // A row without an id is never among the keys to spare, so the first one is removed and the
    // waybill stored anew.
    await dao.saveOrUpdateToMe([toMe('1', { _id: undefined, status: 'IN TRANSIT' })]);

    expect(await stored('airWayBill, status')).toEqual(['1', 'IN TRANSIT']);
  });

  it('count as read once they are delivered, and take the link of the next list', async () => {
    // Waybill 1 comes as unread, but DELIVERED turns that into Y, and its absent popInd becomes N.
    await dao.saveOrUpdateToMe([toMe('1', { status: 'DELIVERED', readStatus: 'N' }), toMe('2', { readStatus: 'N', popInd: 'Y' })]);
    await dao.saveVydLink('https://delivery.test', '2');
    expect(await stored('readStatus, popInd, vydLink')).toEqual(['Y', 'N', null, 'N', 'Y', 'https://delivery.test']);

    await dao.saveOrUpdateToMe([toMe('2')]);
    expect(await stored('vydLink')).toEqual([null]);
  });

  it('stay as they were when one of a list can’t be stored', async () => {
    await dao.saveOrUpdateToMe([toMe('1')]);

    // A function can't be stored in a column, so the save fails at waybill 3. The removal of 1 and
    // the storing of 2 must not remain either.
    await expect(dao.saveOrUpdateToMe([toMe('2'), toMe('3', { details: (() => '') as unknown as string })])).rejects.toThrow();
    expect(await stored()).toEqual(['1']);
  });

  // The status is the answer of checkHasStatus, the outcome that of the DAO's filter. They part in
  // the first row: a shipment without a type is stored although its status is N. In the last row
  // the empty waybill replaces the default 1.
  it.each<['Y' | 'N', 'stored' | 'left out', string, FromMeShipmentCreation]>([
    ['N', 'stored', 'not created in the app', {}],
    ['Y', 'stored', 'handed in at a service point', { type: 'WalkFlow' }],
    ['N', 'left out', 'to be dropped off', { type: 'WalkFlow', dropOff: 'Y' }],
    ['N', 'left out', 'with any text for the drop-off', { type: 'WalkFlow', dropOff: 'N' }],
    ['Y', 'stored', 'online, dropped off', { type: 'ClickFlow', isSchedulePickup: 'N', dropOff: '' }],
    ['N', 'left out', 'online, to be dropped off', { type: 'ClickFlow', isSchedulePickup: 'N', dropOff: 'Y' }],
    ['Y', 'stored', 'online, picked up', { type: 'ClickFlow', isSchedulePickup: 'Y', toBePickedUp: '', pendingPickupBooking: 'N' }],
    [
      'N',
      'left out',
      'online, to be picked up',
      { type: 'ClickFlow', isSchedulePickup: 'Y', toBePickedUp: 'Y', pendingPickupBooking: 'N' },
    ],
    ['N', 'left out', 'online, neither nor', { type: 'ClickFlow' }],
    ['N', 'left out', 'without a waybill', { type: 'WalkFlow', airWayBill: '' }],
  ])('have status %s and are %s when they are %s', async (status, outcome, _, fields) => {
    await dao.saveOrUpdateFromMe([fromMe('1', fields)]);

    expect(checkHasStatus(fromMe('1', fields))).toBe(status);
    expect(await stored()).toEqual(outcome === 'stored' ? ['1'] : []);
  });

  it('are marked and deleted one by one', async () => {
    await dao.saveOrUpdateToMe([
      toMe('1', { readStatus: 'N' }),
      toMe('1', { _id: 'second', readStatus: 'N' }),
      toMe('2', { readStatus: 'N' }),
    ]);
    // The key carries the id, so the second row with waybill 1 stays unread.
    await dao.markAsRead(toMe('1'));
    await dao.deleteShipment(toMe('2'));

    expect(await stored('_id, readStatus')).toEqual(['id 1', 'Y', 'second', 'N']);
  });

  it('go some days after their delivery', async () => {
    // The limit for 21 days is a bare date, and a delivery on that very day counts as midnight
    // with a time, which sorts behind it as text: 21 days ago is kept, 22 goes. The status is
    // compared in capitals, and a date that can't be read never matches.
    await dao.saveOrUpdateToMe([
      toMe('kept', { status: 'DELIVERED', deliveredDate: daysAgoInUtc(21) }),
      toMe('old', { status: 'Delivered', deliveredDate: daysAgoInUtc(22) }),
      toMe('on its way', { status: 'IN TRANSIT', deliveredDate: daysAgoInUtc(99) }),
      toMe('some day', { status: 'DELIVERED', deliveredDate: 'unknown' }),
    ]);
    await dao.cleanupShipments(21);

    expect(await stored()).toEqual(['kept', 'on its way', 'some day']);
  });
});
