import { TestBed } from '@angular/core/testing';
import { moveOn, parcels } from '../../../carrier/state/parcels';
import { listedShipments } from '../../../carrier/state/shipments';
import { failureCode } from '@app/core/failure';
import { newSchedulePickup, SchedulePickupGroupData } from '@app/core/records/schedule-pickup';
import { ShipmentSchedulePickupDao } from '@app/storage/dao/shipment-schedule-pickup.dao';
import { setClock } from '@app/testing/clock';
import { annsPhone } from '@app/testing/signed-in';
import { HttpService } from '@app/services/backend/http.service';
import { SchedulePickupService } from './schedule-pickup.service';
import { UserOperations } from '@app/services/backend/user-operations.service';

const SATURDAY = '2026-12-26T10:00:00Z';

const FORM = newSchedulePickup({
  puDate: '2026-12-28',
  readyTime: '10:00',
  closeTime: '17:30',
  puCutOffTime: '16:00',
  accNumber: '950000001',
});

async function pickups(options: Parameters<typeof annsPhone>[0] = {}) {
  setClock(SATURDAY);
  const phone = await annsPhone(options);
  const service = TestBed.inject(SchedulePickupService);
  const sync = async () => {
    const all = await TestBed.inject(UserOperations).getShipmentSchedulePickupListData();
    await TestBed.inject(ShipmentSchedulePickupDao).saveOrUpdateSchedulePickup(all ?? []);
  };
  return { ...phone, service, sync };
}

const rows = ({ shipmentSchedulePickupGroup }: SchedulePickupGroupData) =>
  shipmentSchedulePickupGroup.flatMap(({ shipmentSchedulePickup }) => shipmentSchedulePickup);

describe('a pickup for an account', () => {
  it('is booked from the form as often as it takes, and is in the history after the next sync', async () => {
    const { carrier, service, sync } = await pickups();

    const first = await service.createShipmentSchedulePickup(FORM);
    const bookingNo = await service.createShipmentSchedulePickup(FORM);
    await sync();

    expect(first).not.toBe(bookingNo);
    const sent = carrier.sent.at(-2)?.body?.data;
    expect(sent).toMatchObject({ readyTime: '10:00:00', closeTime: '17:30:00', puCutOffTime: '16:00:00' });
    const found = rows(await service.getMyShipmentScheduledPickupByBookingNo(0, bookingNo));
    expect(found).toMatchObject([{ bookingNo, puDate: '2026-12-28', readyTime: '10:00', closeTime: '17:30', puStatus: 'SCHEDULED' }]);
  });

  it('is never sent after it was given up', async () => {
    const renewal = Promise.withResolvers<void>();
    const { carrier, service } = await pickups();
    vi.spyOn(TestBed.inject(HttpService), 'reValidateJWTAccessToken').mockReturnValue(renewal.promise.then(() => false));
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    onTestFinished(() => void vi.useRealTimers());

    const outcome = service.createShipmentSchedulePickup(FORM).catch(failureCode);
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await outcome).toBe('Timeout has occurred');
    vi.useRealTimers();
    renewal.resolve();
    await new Promise((resolve) => setTimeout(resolve, 50));

    expect(carrier.log).not.toContainEqual(expect.stringContaining('shipments/schedulePickup'));
  });

  it('has an id of its own as long as a shipment has', async () => {
    const { carrier, service } = await pickups();

    await service.createShipmentSchedulePickup(FORM);

    expect(carrier.sent.at(-1)?.body?.data['transactionID']).toMatch(/^SHIPMENTCREA-BE-\w{4}-\w+-20261226-\w{6}-\w{4}$/);
  });

  it.each([
    ['is booked once there is a number, whatever status comes with it', { bookingNo: 480_124, statusCode: 'CREATED' }, '480124'],
    ['is refused with a code that nobody knows', { statusCode: 'PKP-7' }, 'PKP-7'],
  ])('%s', async (_, reply, expected) => {
    const { service } = await pickups({ operations: { 'shipments/schedulePickup': () => reply } });

    expect(await service.createShipmentSchedulePickup(FORM).catch(failureCode)).toBe(expected);
  });

  it('fails after ten seconds without an answer', async () => {
    const { service } = await pickups({ faults: { 'shipments/schedulePickup': 'hang' } });
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    onTestFinished(() => void vi.useRealTimers());

    const outcome = service.createShipmentSchedulePickup(FORM).catch(failureCode);
    await vi.advanceTimersByTimeAsync(10_000);

    expect(await outcome).toBe('Timeout has occurred');
  });
});

describe('a pickup for a shipment', () => {
  it('is booked once, with all that is known of the shipment, which then waits for the courier', async () => {
    const { carrier, globals, service } = await pickups();
    const ofAnn = listedShipments(carrier.state, globals.currentUser().userId ?? '');
    const waiting = ofAnn.find(({ created }) => created?.pendingPickupBooking === 'Y')?.created;
    const waybill = waiting?.shipmentId ?? '';

    const { statusCode, shipmentDetails = [] } = await service.validateAccNoGuestWayBillSchedulePickup(waybill, 'WayBill');
    const bookingNo = await service.createShipmentSchedulePickupV2({ ...FORM, shipmentId: waybill }, shipmentDetails[0]);

    expect(statusCode).toBe('200');
    expect(waiting).toMatchObject({ bookingNo, pendingPickupBooking: 'N', toBePickedUp: 'Y' });
    const { appVersion, transactionID, UIClient, ...sent } = carrier.sent.at(-1)?.body?.data ?? {};
    expect([appVersion, transactionID, UIClient]).not.toContain(undefined);
    expect(Object.keys(sent)).toHaveLength(201);
    expect(sent).toMatchObject({ weightUOM: 'KG', insuredValue: '0', invoiceAttachments: null, dutiable: 'Y', hideTariff: 'N' });
    expect(await service.validateAccNoGuestWayBillSchedulePickup(waybill, 'WayBill')).toMatchObject({ statusCode: 'SHP10019' });
  });

  it.each([
    ['unknown', '9999999999', 'SHP10018'],
    ['on its way', '1000000003', 'SHP10022'],
    ['from abroad', '1000000002', 'SHP10023'],
  ])('is refused for one that is %s', async (_, waybill, statusCode) => {
    const { carrier, service } = await pickups();
    const parcel = parcels(carrier.state).get('1000000002');
    if (parcel) moveOn(carrier.state, parcel, 'announced');

    expect(await service.validateAccNoGuestWayBillSchedulePickup(waybill, 'WayBill')).toMatchObject({ statusCode });
  });
});

describe('the next possible pickup', () => {
  const place = { originCountryCode: 'BE', originCity: 'Ghent', originZip: '9000', publishDate: '2026-12-26' };

  it('is on a working day', async () => {
    const { service } = await pickups();

    expect(await service.getPostalLocationCutoff(place)).toMatchObject({ publishDt: '2026-12-28', serviceStrtTm: '09:00' });
  });

  it.each([
    ['a refusal', { error: '340005' }, '340005'],
    ['a refusal that has arrived well', { statusCode: '200', error: '340005' }, '340005'],
    ['a refusal by its status alone', { statusCode: 'PLC-7' }, 'PLC-7'],
    ['a day without a courier', { publishDt: '2026-12-26', windowCutOffTimes: null }, expect.objectContaining({ windowCutOffTimes: [] })],
    ['one that says no more than that', { orgSrvACd: 'GNE' }, { orgSrvACd: 'GNE', publishDt: '2026-12-26', windowCutOffTimes: [] }],
  ])('reads %s', async (_, reply, expected) => {
    const { service } = await pickups({ operations: { 'shipments/postalLocationCutoffV2': () => reply } });

    expect(await service.getPostalLocationCutoff(place).catch(failureCode)).toEqual(expected);
  });
});

describe('the history of pickups', () => {
  it('has a group for each day, and loses a deleted one here and at the backend', async () => {
    const { carrier, service, sync } = await pickups();
    await service.createShipmentSchedulePickup({ ...FORM, readyTime: '09:00' });
    await sync();
    const page = await service.getMyShipmentScheduledPickupOffLine(0);
    expect(page.shipmentSchedulePickupGroup.map(({ shipmentSchedulePickup }) => shipmentSchedulePickup.length).slice(0, 3)).toEqual([
      2, 1, 1,
    ]);

    const [pickup] = rows(page);
    await service.deleteSchedulePickup(pickup);
    await vi.waitFor(() => expect(carrier.log.at(-1)).toBe('shipments/deleteScheduledPickup: 200'));
    await sync();

    expect(rows(await service.getMyShipmentScheduledPickupByBookingNo(0, pickup.bookingNo ?? ''))).toEqual([]);
  });
});
