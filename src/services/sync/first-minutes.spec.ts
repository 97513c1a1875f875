import { TestBed } from '@angular/core/testing';
import { faults } from '../../../carrier/faults';
import { GenericService } from '@app/services/country/generic.service';
import { annsPhone } from '@app/testing/signed-in';
import { DataSyncService } from './data-sync.service';

const packages = () => TestBed.inject(GenericService).getPackages('BE', 'en');

describe('a list that the first page has not waited for', () => {
  it('is there for whoever opens another page at once, and asked for only once', async () => {
    const { carrier } = await annsPhone();
    await TestBed.inject(DataSyncService).init();

    expect((await packages()).length).toBeGreaterThan(0);
    expect(carrier.sent.filter(({ name }) => name === 'rates/packagesV3')).toHaveLength(1);
  });

  it('fails as long as the backend does not give it, and is never empty', async () => {
    const { carrier } = await annsPhone();
    faults(carrier.state).set('rates/packagesV3', 'outage');
    await TestBed.inject(DataSyncService).init();
    await expect(packages()).rejects.toThrow();

    faults(carrier.state).clear();
    expect((await packages()).length).toBeGreaterThan(0);
  });
});

describe('a backend that is down', () => {
  it('is asked by a few requests, less and less often, until it answers', async () => {
    const { carrier } = await annsPhone();
    const sync = TestBed.inject(DataSyncService);
    await sync.init();
    await sync.periodicSync();
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
    onTestFinished(() => void vi.useRealTimers());
    const asked = async (hours: number) => {
      const { length } = carrier.sent;
      for (let minutes = 0; minutes < 60 * hours; minutes++) await vi.advanceTimersByTimeAsync(60_000);
      return carrier.sent.length - length;
    };
    sync.schedulePeriodicSync();
    const usually = await asked(1);

    for (const { name } of [...carrier.sent]) faults(carrier.state).set(name, 'outage');
    await asked(2);
    const whileDown = await asked(4);
    expect(whileDown).toBeLessThan(usually / 2);

    faults(carrier.state).clear();
    await asked(2);
    expect(await asked(1)).toBeGreaterThan(whileDown);
  });
});
