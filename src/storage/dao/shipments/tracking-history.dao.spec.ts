/*
 * Checks the search history on a test database with a faked date, since each entry is stamped with
 * the current time when it is saved. The search helper sets the clock and then saves, so tests
 * must call it in the order of the days they mean.
 */
import { TestBed } from '@angular/core/testing';
import { provideTestDatabase } from '@app/testing/database';
import { InitDao } from '../init.dao';
import { TrackingHistoryDao } from './tracking-history.dao';

describe('history of searched waybills', () => {
  let dao: TrackingHistoryDao;

  const search = (day: string, airWayBill: string, user_id = 'ada') => {
    vi.setSystemTime(`${day}T12:00:00`);
    return dao.saveTracking({ user_id, airWayBill });
  };
  const history = async (user_id = 'ada', offset = 0) =>
    (await dao.getTrackingDetails({ user_id, offset })).map(({ airWayBill }) => airWayBill);

  beforeEach(async () => {
    // Only Date is faked; real timers keep running for the asynchronous database work.
    vi.useFakeTimers({ toFake: ['Date'] });
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    await TestBed.inject(InitDao).createTables();
    dao = TestBed.inject(TrackingHistoryDao);
  });
  afterEach(() => vi.useRealTimers());

  it('names each waybill once, the latest search first, and each user’s own', async () => {
    await search('2026-03-01', '1');
    await search('2026-03-02', '2');
    // User and waybill form the key, so this moves the entry for 1 to the top instead of adding
    // another.
    await search('2026-03-03', '1');
    await search('2026-03-04', '3', '0');

    expect(await history()).toEqual(['1', '2']);
    expect(await history('ada', 1)).toEqual(['2']);
    expect(await history('0')).toEqual(['3']);

    await dao.deleteTracking({ user_id: 'ada', airWayBill: '1' });
    expect(await history()).toEqual(['2']);
  });

  it('forgets searches after some days', async () => {
    await search('2026-03-01', 'old');
    await search('2026-03-02', 'kept');
    // 21 days back is 2026-03-02 without a time, so noon on that day is still later and stays.
    vi.setSystemTime('2026-03-23T12:00:00Z');
    await dao.cleanupTracking(21);

    expect(await history()).toEqual(['kept']);
  });
});
