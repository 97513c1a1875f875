import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { Overlays } from '@app/ui/navigation/overlays';
import { NotificationPermission } from './notification-permission.service';

describe('the prompt for the notification permission', () => {
  const HOUR = 3_600_000;

  it.each([
    { when: 'at first', opened: true },
    { when: 'too soon after an answer', answeredAgo: 24 * HOUR - 60_000, opened: false },
    { when: 'a day after an answer', answeredAgo: 24 * HOUR, opened: true },
    { when: 'after a clock that ran ahead', answeredAgo: -30 * HOUR, opened: true },
    { when: 'once nobody wants to see it again', never: true, opened: false },
    { when: 'to whom gets notifications', granted: true, opened: false },
    { when: 'in a browser, which gets none', available: false, opened: false },
  ])('comes $when: $opened', async ({ answeredAgo, never, granted, available = true, opened }) => {
    const device = new TestDevice();
    const drawer = vi.fn();
    TestBed.configureTestingModule({
      providers: [provideTestDevice(device), { provide: Overlays, useValue: { drawer, isOpen: () => false } }],
    });
    TestBed.inject(Globals).setGeneralSettings({ enableNotificationPermission: true, notificationPermissionThreshold: 24 });
    device.push.state = granted ? 'granted' : 'denied';
    device.push.available = available;
    const prompt = TestBed.inject(NotificationPermission);
    vi.useFakeTimers({ toFake: ['Date'] });
    onTestFinished(() => void vi.useRealTimers());
    if (answeredAgo) {
      await prompt.setNotificationPromptTime();
      vi.setSystemTime(Date.now() + answeredAgo);
    }
    if (never) await prompt.doNotShow();

    await prompt.checkNotificationStatus();

    expect(drawer).toHaveBeenCalledTimes(opened ? 1 : 0);
  });
});
