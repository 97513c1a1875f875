import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { Shipment } from '@app/core/records/shipment';
import { TrackingService } from '@app/services/tracking/tracking.service';
import { annsPhone } from '@app/testing/signed-in';
import listLabels from '../../labels/en/shipment-lists.json';
import labels from '../../labels/en/tracking.json';
import { DeliveryCardComponent } from './delivery-card.component';

const COMING = { status: 'IN TRANSIT', eddDate: '2026-12-15' };

describe('the news about a delivery', () => {
  it.each<[string, Partial<Shipment>, string]>([
    ['an hour', { ...COMING, eddTime: '12:00' }, 'Estimated delivery | Today, 15 Dec | by 12:00 | In transit'],
    ['no time', { ...COMING, eddDate: '2027-01-04' }, 'Estimated delivery | Mon 04 Jan 2027 | Time: Not available | In transit'],
    [
      'an unknown status',
      { ...COMING, status: 'ANNOUNCED', eddTime: 'End of Day' },
      'Estimated delivery | Today, 15 Dec | by end of day | Picked up',
    ],
    [
      'a delivery',
      { status: 'DELIVERED', deliveredDate: '2026-12-14', deliveredTime: '09:30' },
      'Delivery date | Yesterday, 14 Dec | at 09:30 | Delivered',
    ],
    ['a parcel at a service point', { status: 'READY FOR COLLECTION' }, 'Waiting at a service point | Ready for collection'],
  ])('tells of %s', async (_, shipment, expected) => {
    await annsPhone();
    TestBed.inject(TranslateService).setTranslation('en', { ...labels, ...listLabels });
    TestBed.inject(TranslateService).use('en');
    const card = TestBed.createComponent(DeliveryCardComponent);
    card.componentRef.setInput('shipment', shipment);
    card.componentRef.setInput('checkpoints', []);
    await card.whenStable();

    const lines = [...(card.nativeElement as HTMLElement).querySelectorAll('app-card > p, [aria-current=step]')];
    expect(lines.map(({ textContent }) => textContent.trim()).join(' | ')).toBe(expected);
  });

  it.each(['1000000008', '1000000016', '1000000019'])('has no estimate for %s, which no courier will bring', async (airWayBill) => {
    await annsPhone();
    const [{ eddDate }] = await TestBed.inject(TrackingService).getShipmentTrackingDetails({ airWayBill });
    expect(eddDate).toBeFalsy();
  });
});
