import { TestBed } from '@angular/core/testing';
import { getDateNdays } from '@app/core/utils/date-now';
import { ShipmentSchedulePickupDao } from '@app/storage/dao/shipment-schedule-pickup.dao';
import { annsPhone } from '@app/testing/signed-in';
import { PickupHistory } from './pickup-history';

/** 130 pickups, three a day. Every tenth is for a second account, and the very last for a third. */
async function aHistory() {
  TestBed.configureTestingModule({ providers: [PickupHistory] });
  await annsPhone();
  const pickups = Array.from({ length: 130 }, (_, index) => ({
    _id: `id${index}`,
    bookingNo: `TVK${1000 + index}`,
    puDate: getDateNdays(-Math.floor(index / 3)),
    accNumber: index === 129 ? 'C' : index % 10 ? 'A' : 'B',
  }));
  await TestBed.inject(ShipmentSchedulePickupDao).saveOrUpdateSchedulePickup(pickups);
  const history = TestBed.inject(PickupHistory);
  await history.initData();
  return {
    history,
    numbers: () => history.days().flatMap((day) => day.map(({ bookingNo }) => bookingNo)),
    counts: () => history.accNumGrouping().map(({ accNumber, accNumberCount }) => accNumber + accNumberCount),
  };
}

describe('the pickup history', () => {
  it('joins a day across two pages, skips nothing after a removal, and counts all that was read', async () => {
    const { history, numbers, counts } = await aHistory();

    await history.deletePickup(history.days()[0][1]);
    while (history.hasMore()) await history.loadMoreElements();

    expect(new Set(numbers()).size).toBe(129);
    expect(history.days()).toHaveLength(44);
    expect(counts()).toEqual(['A115', 'B13', 'C1']);
  });

  it('loses a pickup that was just booked, which the backend doesn’t list yet', async () => {
    const { history, numbers } = await aHistory();
    await TestBed.inject(ShipmentSchedulePickupDao).saveOrUpdateSchedulePickup([{ bookingNo: 'TVK9', puDate: getDateNdays(1) }]);
    await history.initData();

    await history.deletePickup(history.days()[0][0]);
    await history.initData();

    expect(numbers()).not.toContain('TVK9');
  });

  it('pages the pickups of one account, and searches within them', async () => {
    const { history, numbers } = await aHistory();

    await history.filter('A');
    await history.loadMoreElements();
    expect(numbers()).toHaveLength(100);

    await history.search(' tvk112 ');
    expect(numbers()).toEqual([1, 2, 3, 4, 5, 6, 7, 8].map((last) => `TVK112${last}`));
  });

  it('says when it can’t be read, and keeps what it shows', async () => {
    const { history, numbers } = await aHistory();
    vi.spyOn(TestBed.inject(ShipmentSchedulePickupDao), 'getMyShipmentSchedulePickup').mockRejectedValue(new Error('locked'));

    await history.loadMoreElements();

    expect([history.hasFailed(), numbers().length]).toEqual([true, 50]);
  });
});
