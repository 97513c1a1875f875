import { Shipment } from '@app/core/records/shipment';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { deliveryDateOf } from './delivery-date';

const LAST = [{ date: 'Friday, March 08, 2024', time: '11:32' }] as TrackingCheckpoint[];
const ESTIMATE = { eddDate: '2999-12-30', eddTime: 'By End of Day' };
const PASSED = { eddDate: '2024-03-07', eddTime: '12:00' };

describe('the date of a delivery', () => {
  it.each<[string, Partial<Shipment>, object]>([
    ['an estimate', ESTIMATE, { caption: 'deliveryservice_estimatedDelivery', day: '2999-12-30', hasEnded: false }],
    ['an hour', { ...ESTIMATE, eddTime: '12:00' }, { time: '12:00' }],
    ['the window of the courier', { ...ESTIMATE, eta: '14:00 - 16:00' }, { time: '14:00 - 16:00', isWindow: true }],
    ['an estimate that has passed', PASSED, { isOverdue: true }],
    ['an appointment', { ...ESTIMATE, checkPoint: 'WC' }, { caption: 'common_scheduleddeliveryCase', isOverdue: false }],
    [
      'when it was delivered, whatever was expected',
      { ...PASSED, status: 'DELIVERED', eta: '14:00 - 16:00', deliveredDate: '2024-03-08', deliveredTime: '11:32' },
      { caption: 'shipmentdetail_delivered', day: '2024-03-08', time: '11:32', isOverdue: false, isWindow: false },
    ],
    ['the last checkpoint, when nothing else tells it', { status: 'Delivered' }, { day: 'Friday, March 08, 2024', dayFormat: 2 }],
    ['when it was closed', { ...PASSED, status: 'EXCEPTION', checkPoint: 'DS' }, { caption: 'common_shipmentClosed', isOverdue: false }],
  ])('is %s', (_, shipment, expected) => {
    expect(deliveryDateOf(shipment, LAST)).toMatchObject(expected);
  });
});
