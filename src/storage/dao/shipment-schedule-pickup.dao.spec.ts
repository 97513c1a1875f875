import { TestBed } from '@angular/core/testing';
import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { Globals } from '@app/core/globals/globals';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { InitDao } from './init.dao';
import { ShipmentSchedulePickupDao } from './shipment-schedule-pickup.dao';

dayjs.extend(utc);

describe('booked pickups', () => {
  let dao: ShipmentSchedulePickupDao;

  const pickup = (bookingNo: string, others: Partial<SchedulePickup> = {}): Partial<SchedulePickup> => ({
    _id: `id ${bookingNo}`,
    bookingNo,
    puDate: '2026-01-05',
    readyTime: '09:00',
    ...others,
  });
  const numbers = (pickups: SchedulePickup[]) => pickups.map(({ bookingNo }) => bookingNo);

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase(), provideTestDevice(new TestDevice())] });
    await TestBed.inject(InitDao).createTables();
    dao = TestBed.inject(ShipmentSchedulePickupDao);
  });

  it('come latest date first, on one date the earliest time, and once however often they are saved', async () => {
    const pickups = [
      pickup('PRG1', { readyTime: '14:00' }),
      pickup('PRG2', { noPieces: 3, companyNm: undefined }),
      pickup('PRG3', { puDate: '2026-01-06' }),
    ];
    await dao.saveOrUpdateSchedulePickup(pickups);
    await dao.saveOrUpdateSchedulePickup([pickup('PRG1', { _id: 'new', readyTime: '15:00', createdDt: '2026-01-01' })]);

    const stored = await dao.getMyShipmentSchedulePickup(0);
    expect(numbers(stored)).toEqual(['PRG3', 'PRG2', 'PRG1']);
    expect(stored[1]).toMatchObject({ noPieces: '3', companyNm: '' });
    expect(stored[2]).toMatchObject({ _id: 'new', readyTime: '15:00' });
  });

  it('are found by a part of the booking number and by account, which are counted page by page', async () => {
    expect(await dao.getMyShipmentSchedulePickupAccNoCount(0)).toEqual([]);

    const accounts = ['952', '951', '951', '', undefined];
    await dao.saveOrUpdateSchedulePickup(
      Array.from({ length: 120 }, (_, index) =>
        pickup(`PRG${1000 + index}`, { accNumber: accounts[index % 5], readyTime: `${1000 + index}` }),
      ),
    );

    expect(numbers(await dao.getMyShipmentSchedulePickup(100))).toHaveLength(20);
    expect(await dao.getMyShipmentSchedulePickupAccNoCount(100)).toEqual([
      { accNumber: '951', accNumberCount: 8, accNumberSelected: false },
      { accNumber: '952', accNumberCount: 4, accNumberSelected: false },
    ]);
    expect(numbers(await dao.getMyShipmentSchedulePickupByBookingNo(0, 'g111'))).toHaveLength(10);
    expect(numbers(await dao.getMyShipmentSchedulePickupByBookingNoAccNo(0, 'G111', '952'))).toEqual(['PRG1110', 'PRG1115']);
    expect(numbers(await dao.getMyShipmentSchedulePickupByAccNo(0, '952'))).toHaveLength(24);
    expect(await dao.getMyShipmentSchedulePickupAccNoCountSearch(0, 'G1115')).toMatchObject([{ accNumber: '952', accNumberCount: 1 }]);
    expect(await dao.getMyShipmentSchedulePickupByBookingNo(0, `'" OR 1`)).toEqual([]);
  });

  it('are cleaned up by age, but for dates that can not be read', async () => {
    TestBed.inject(Globals).setGeneralSettings({ dataCleanupDays: 21 });
    const daysAgo = (days: number) => dayjs.utc().subtract(days, 'day');
    await dao.saveOrUpdateSchedulePickup([
      pickup('old', { puDate: daysAgo(22).format('YYYY-MM-DDT23:59:59') }),
      pickup('kept', { puDate: daysAgo(21).format('YYYY-MM-DD') }),
      pickup('unreadable', { puDate: '05/01/2020' }),
      pickup('cancelled', { puDate: daysAgo(0).format('YYYY-MM-DD') }),
    ]);

    await dao.cleanupShipments();
    await dao.deleteShipment('cancelled');

    expect(numbers(await dao.getMyShipmentSchedulePickup(0)).sort()).toEqual(['kept', 'unreadable']);
  });
});
