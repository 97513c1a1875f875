import { TestBed } from '@angular/core/testing';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';
import { GenericService } from '@app/services/country/generic.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { NewerRelease } from '../newer-release';
import { Notice, Notices } from './notices';

const SLOW = 2000;
const DOWN = { countryCd: 'ALL', typeDownOrNotify: 'DOWN' } as MaintenanceNotice;

it('on a slow line, a start after one with a notice waits until it knows whether that still holds', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const device = new TestDevice();

  /** What the app knows before it lets the user in. */
  async function start(answer: Promise<MaintenanceNotice | undefined>): Promise<Notice | undefined> {
    answer.catch(() => undefined);
    const slowly = async () => new Promise((resolve) => setTimeout(() => resolve(answer), SLOW));
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(device),
        provideTestMedia(),
        ...[AlertUtil, Navigator, NewerRelease, Overlays].map((provide) => ({ provide, useValue: {} })),
        {
          provide: GenericService,
          useValue: { getServerMaintenanceListOnline: slowly, getAppVersionUpdateService: async () => undefined },
        },
      ],
    });
    const notices = TestBed.inject(Notices);
    const known = notices.inTime(notices.ask());
    await vi.advanceTimersByTimeAsync(SLOW);
    return known;
  }

  expect(await start(Promise.resolve(DOWN))).toBeUndefined();
  expect(await start(Promise.resolve(DOWN))).toEqual({ outage: DOWN, mustUpdate: false });
  expect(await start(Promise.reject(new Error('no network')))).toEqual({ outage: undefined, mustUpdate: false });
  expect(await start(Promise.resolve(undefined))).toEqual({ outage: undefined, mustUpdate: false });
  expect(await start(Promise.resolve(DOWN))).toBeUndefined();
});
