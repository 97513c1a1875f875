import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { GenericService } from '@app/services/country/generic.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { NewerRelease } from '../newer-release';
import { AppUpdates } from './app-updates';

it('a declined update is offered again when a newer one is out, by numbers and not by letters', async () => {
  const releases = ['5.9.0', '5.9.0', '5.10.0'].map((version) => ({ version, updateType: 'O' }));
  const getAppVersionUpdateService = vi.fn(async () => releases.shift());
  const device = new TestDevice();
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      provideTestMedia(),
      { provide: AlertUtil, useValue: {} },
      { provide: GenericService, useValue: { getAppVersionUpdateService } },
    ],
  });
  device.info.platform = 'iOS';
  const globals = TestBed.inject(Globals);
  const updates = TestBed.inject(AppUpdates);

  expect(await updates.checkAppVersionUpdate()).toBe(false);
  await globals.setNeverAskAgain(true);
  await updates.checkAppVersionUpdate();
  expect(await globals.getNeverAskAgain()).toBe(true);
  await updates.checkAppVersionUpdate();
  expect([await globals.getNeverAskAgain(), await globals.getOptionalUpdate()]).toEqual([undefined, '5.10.0']);
  expect(getAppVersionUpdateService).toHaveBeenCalledWith('4.2.1', 'android', '');
});

it('a demanded update opens the store only for who wants it, and is demanded again when the app has closed the question', async () => {
  const install = vi.fn(async () => 'store');
  const showAlertWithCustomButtons = vi.fn(() => new Promise(() => undefined));
  showAlertWithCustomButtons.mockResolvedValueOnce(undefined);
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      { provide: AlertUtil, useValue: { showAlertWithCustomButtons } },
      { provide: GenericService, useValue: {} },
      { provide: NewerRelease, useValue: { install } },
    ],
  });
  void TestBed.inject(AppUpdates).showUpdateAlert();
  await vi.waitFor(() => expect(showAlertWithCustomButtons).toHaveBeenCalledTimes(2));
  expect(install).not.toHaveBeenCalled();
});
