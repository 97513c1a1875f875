import { FinalData } from '@app/core/records/final-data';
import { RateOption, RatesData } from '@app/core/records/rates';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { getTodayDeviceOffset2 } from '@app/core/utils/date-now';
import { setClock } from '@app/testing/clock';
import { aParcelToReview } from '@app/testing/shipment';
import { annsPhone } from '@app/testing/signed-in';
import { whatHasPassed } from './what-has-passed';

interface Differences {
  rates?: Partial<RatesData>;
  product?: Partial<RateOption>;
  pickup?: Partial<SchedulePickup>;
}

const TOMORROW = { rates: { shippingDate: '16/12/2026' }, product: { puDate: '2026-12-16' }, pickup: { puDate: '2026-12-16' } };
const ELEVEN = { readyTime: '11:00:00', closeTime: '12:30:00' };
const DROP_OFF = { isPickUp: false, isDropOff: true };

describe('what has passed of a shipment that was priced at ten, for a courier between two and five', () => {
  it.each<[time: string, Differences, passed: string]>([
    ['2026-12-15T10:10+01:00', {}, ''],
    ['2026-12-15T14:00+01:00', {}, ''],
    ['2026-12-15T14:00+01:00', { pickup: ELEVEN }, 'pickup'],
    ['2026-12-15T16:05+01:00', {}, 'offer pickup'],
    ['2026-12-15T16:05+01:00', { pickup: DROP_OFF }, 'offer'],
    ['2026-12-15T16:05+01:00', TOMORROW, ''],
    ['2026-12-16T08:00+01:00', {}, 'shippingDate offer pickup'],
    ['2026-12-16T08:00+01:00', TOMORROW, 'offer'],
    ['2027-01-01T08:00+01:00', TOMORROW, 'shippingDate offer pickup'],
    // the courier's clock, and the sender's, wherever the phone is
    ['2026-12-15T16:05+01:00', { pickup: { timezoneOffset: '-08:00' } }, 'offer'],
    ['2026-12-16T02:00+01:00', { rates: { timezoneOffset: '-05:00' } }, 'offer pickup'],
    // what isn't a time
    ['2026-12-15T10:10+01:00', { pickup: { puDate: 'Invalid Date' } }, 'pickup'],
    ['2026-12-15T10:10+01:00', { pickup: { closeTime: '' } }, 'pickup'],
    ['2026-12-15T10:10+01:00', { rates: { bkgDtm: '' } }, 'offer'],
    ['2026-12-15T10:10+01:00', { product: { puDate: '' } }, ''],
  ])('at %s, with %j: %s', async (time, { rates, product, pickup }, passed) => {
    await annsPhone();
    const shipment = await aParcelToReview();
    setClock(time);

    const changed: FinalData = {
      ...shipment,
      ratesDTOData: { ...shipment.ratesDTOData, isSchedulepickup: pickup?.isPickUp ?? true, ...rates },
      deliveryOptionsData: [{ ...shipment.deliveryOptionsData[0], ...product }],
      schedulePickup: { ...shipment.schedulePickup!, ...pickup },
    };

    expect(whatHasPassed(changed, getTodayDeviceOffset2).join(' ')).toBe(passed);
  });
});
