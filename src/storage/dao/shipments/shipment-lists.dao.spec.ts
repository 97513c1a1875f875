import { TestBed } from '@angular/core/testing';
import { Shipment } from '@app/core/records/shipment';
import { getDateNdays } from '@app/core/utils/date-util';
import { provideTestDatabase } from '@app/testing/database';
import { Database } from '../../database';
import { InitDao } from '../init.dao';
import { ShipmentListsDao } from './shipment-lists.dao';
import { ShipmentsDao } from './shipments.dao';

const DELIVERED = { status: 'DELIVERED', isNCCheckpoint: 'N' } as const;
const CLOSED = { status: 'DELIVERED', isNCCheckpoint: 'Y' } as const;

describe('lists of tracked shipments', () => {
  let lists: ShipmentListsDao;

  const shipment = (airWayBill: string, fields: Partial<Shipment> = {}): Shipment => ({
    ...{ _id: `id of ${airWayBill}`, airWayBill, isShipmentToMe: 'Y', status: 'IN TRANSIT', isNCCheckpoint: 'N', readStatus: 'N' },
    ...fields,
  });
  const storeToMe = (...shipments: Shipment[]) => TestBed.inject(ShipmentsDao).saveOrUpdateToMe(shipments);
  const storeFromMe = (...shipments: Shipment[]) =>
    TestBed.inject(ShipmentsDao).saveOrUpdateFromMe(shipments.map((stored) => ({ ...stored, type: undefined })));
  const waybills = (shipments: Shipment[]) => shipments.map(({ airWayBill }) => airWayBill);

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    await TestBed.inject(InitDao).createTables();
    lists = TestBed.inject(ShipmentListsDao);
  });

  it('shows shipments to the user in the order in which they concern them', async () => {
    await storeToMe(
      shipment('closed', { isNCCheckpoint: 'Y', eddDate: getDateNdays(-9) }),
      shipment('delivered', { ...DELIVERED, eddDate: getDateNdays(-1) }),
      shipment('tomorrow', { eddDate: getDateNdays(1) }),
      shipment('today, late', { eddDate: getDateNdays(0), eddTime: '18:00' }),
      shipment('on its way', { eddDate: getDateNdays(7), eddTime: '09:00', status: 'OUT FOR DELIVERY' }),
      shipment('in other letters', { eddDate: getDateNdays(2), status: 'Out for delivery' }),
      shipment('overdue', { eddDate: getDateNdays(-3) }),
      shipment('long overdue', { eddDate: getDateNdays(-30) }),
      shipment('without a date'),
    );

    const shown = (await lists.getMyShipmentsByEDD(0)).map(({ airWayBill, eddSortedDate, eddDate }) => [
      airWayBill,
      eddSortedDate,
      eddDate,
    ]);

    expect(shown).toEqual([
      ['without a date', undefined, undefined],
      ['long overdue', getDateNdays(-1), getDateNdays(-30)],
      ['overdue', getDateNdays(-1), getDateNdays(-3)],
      ['on its way', getDateNdays(0), getDateNdays(0)],
      ['today, late', getDateNdays(0), getDateNdays(0)],
      ['tomorrow', getDateNdays(1), getDateNdays(1)],
      ['in other letters', getDateNdays(2), getDateNdays(0)],
      ['delivered', expect.stringMatching(/^21\d\d-/), getDateNdays(-1)],
      ['closed', expect.stringMatching(/^21\d\d-/), getDateNdays(-9)],
    ]);
    expect(shown[7][1]! < shown[8][1]!).toBe(true);
  });

  it('shows shipments from the user by the day they were created, finished ones last', async () => {
    await storeFromMe(
      shipment('closed', { isNCCheckpoint: 'Y', shipmentCreatedDate: '2026-01-01' }),
      shipment('delivered', { ...DELIVERED, shipmentCreatedDate: '2026-01-01' }),
      shipment('later', { shipmentCreatedDate: '2026-01-03' }),
      shipment('earlier', { shipmentCreatedDate: '2026-01-02', status: 'OUT FOR DELIVERY' }),
    );

    expect(waybills(await lists.getMyShipmentsByCreatedDate(0))).toEqual(['earlier', 'later', 'delivered', 'closed']);
    expect(await lists.getMyShipmentsByEDD(0)).toEqual([]);
  });

  it('keeps closed shipments for 21 days after their delivery, and counts unread ones as long', async () => {
    await storeToMe(
      shipment('closed 21 days ago', { ...CLOSED, deliveredDate: getDateNdays(-21) }),
      shipment('closed 22 days ago', { ...CLOSED, deliveredDate: getDateNdays(-22) }),
      shipment('closed some day', { ...CLOSED, deliveredDate: 'unknown' }),
      shipment('delivered 22 days ago', { ...DELIVERED, deliveredDate: getDateNdays(-22) }),
      shipment('never delivered', { deliveredDate: getDateNdays(-99) }),
    );
    expect(waybills(await lists.getMyShipmentsByEDD(0)).sort()).toEqual(['closed 21 days ago', 'delivered 22 days ago', 'never delivered']);

    await TestBed.inject(Database).run(`UPDATE TBL_SHIPMENTS SET readStatus = 'N'`);
    await storeFromMe(shipment('from me'));
    expect(await lists.getToMeShipmentsCount()).toBe(2);
    expect(await lists.getFromMeShipmentsCount()).toBe(1);
    expect(await lists.getUnreadCount()).toBe(3);
    expect(await lists.getToMeAllShipmentsCount()).toBe(2);
  });

  it('gives every shipment once over all pages, though all have the same date', async () => {
    const all = Array.from({ length: 120 }, (_, number) => shipment(`${number}`, { eddDate: '2026-01-01' }));
    await storeToMe(...all);

    const pages = await Promise.all([0, 50, 100, 150].map((offset) => lists.getMyShipmentsByEDD(offset)));

    expect(pages.map(({ length }) => length)).toEqual([50, 50, 20, 0]);
    expect(new Set(waybills(pages.flat())).size).toBe(120);
  });

  it('finds shipments by part of the waybill number or of the other person’s name', async () => {
    await storeToMe(
      shipment('100', { sender: 'Ada Byron', receiver: 'Me' }),
      shipment('200', { sender: 'Alan', receiver: 'Ada' }),
      shipment('500', { sender: 'Łucja Żak' }),
    );
    await storeFromMe(shipment('300', { sender: 'Ada', receiver: 'Grace' }), shipment('400', { sender: 'Me', receiver: 'Ada' }));

    expect(waybills(await lists.getMyShipmentsByEDD(0, 'ada'))).toEqual(['100']);
    expect(waybills(await lists.getMyShipmentsByEDD(0, '20'))).toEqual(['200']);
    expect(waybills(await lists.getMyShipmentsByEDD(0, 'ŻAK'))).toEqual(['500']);
    expect(waybills(await lists.getMyShipmentsByCreatedDate(0, 'ADA'))).toEqual(['400']);
  });

  it('finds one shipment, with the names of its countries', async () => {
    await TestBed.inject(Database).run(
      `INSERT INTO TBL_COUNTRIES (CtryCd, CtryNm, cmsName) VALUES ('GB', 'GREAT BRITAIN', 'united kingdom'), ('BE', 'BELGIUM', '')`,
    );
    await storeToMe(shipment('1', { senderCtryCd: 'GB', receiverCtryCd: 'BE' }), shipment('1', { _id: 'another', senderCtryCd: 'XX' }));
    await storeFromMe(shipment('2'));

    expect(await lists.getMyShipmentsDetailOffline('1', 'Y', 'id of 1')).toMatchObject({
      senderCtryNm: 'United Kingdom',
      receiverCtryNm: 'Belgium',
    });
    expect(await lists.getMyShipmentsDetailOffline('1', '', 'another')).toMatchObject({ senderCtryNm: '' });
    expect(await lists.getMyShipmentsDetailOffline('2', 'Y')).toBeUndefined();
    expect(await lists.getMyShipmentsDetailOffline('2')).toMatchObject({ _id: 'id of 2' });
  });
});
