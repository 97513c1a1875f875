/*
 * Checks whether an update leads to the store or to the system settings, by recording which of the
 * two fakes gets opened. The device info is filled in before the service is created.
 */
import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { DeviceAccess } from '@app/platform/device-access';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { NewerRelease } from './newer-release';

// Only a known, lower version leads to the settings, as 12 does against 13. '17.10' against '17.9'
// shows that parts are compared as numbers, since as text it would be the lower one. 'Preview' and
// the browser's version count as unknown.
it.each([
  ['Android', '12', '13', 'settings'],
  ['Android', '13', '13', 'store'],
  ['Android', '12', '', 'store'],
  ['Android', 'Preview', '13', 'store'],
  ['iOS', '17.10', '17.9', 'store'],
  ['browser', '10.15.7', '13', 'store'],
])('an update on %s %s that needs "%s" leads to the %s', async (platform, platformVersion, minimumSupportedOSVersion, expected) => {
  const device = new TestDevice();
  Object.assign(device.info, { platform, platformVersion });
  const opened: string[] = [];
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      { provide: AlertUtil, useValue: { showAlert: async () => undefined } },
      { provide: DeviceAccess, useValue: { openSettings: async () => opened.push('settings') } },
      { provide: SystemBrowser, useValue: { open: async () => opened.push('store') } },
    ],
  });
  TestBed.inject(Globals).setGeneralSettings({ minimumSupportedOSVersion });

  await TestBed.inject(NewerRelease).install();
  expect(opened).toEqual([expected]);
});
