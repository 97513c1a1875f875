/*
 * Runs openLink() as on a phone and checks which browser gets each link. The phone's plugin and
 * the system browser are both replaced by counters, so each case also shows that the other one
 * stayed unused.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice } from '@app/testing/device';
import { InAppBrowser } from './in-app-browser';
import { SystemBrowser } from './system-browser';

/**
 * Hoisted, because vi.mock is moved above the imports and its factory needs this function by then.
 */
const openPhoneWindow = vi.hoisted(() => vi.fn(async () => ({})));
vi.mock('@capgo/capacitor-inappbrowser', () => ({
  ToolBarType: {},
  InAppBrowser: { addListener: async () => ({ remove: () => undefined }), openWebView: openPhoneWindow },
}));

it.each([
  ['https://vyra.trevik.example/delivery', 'the app'],
  ['https://garvio.example/terms', 'the app'],
  ['https://evil-garvio.example/terms', 'the system'],
  ['https://garvio.example.evil.example/', 'the system'],
  ['https://news.example/strike', 'the system'],
  ['https://trevik.example.evil.example/', 'the system'],
])(
  'on a phone, where every page in the app gets the position and the camera, a link to %s opens in the browser of %s',
  async (link, whose) => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const open = vi.fn(async () => undefined);
    TestBed.configureTestingModule({ providers: [provideTestDevice(), { provide: SystemBrowser, useValue: { open } }] });
    // The host is found inside the longer text, since "/" may stand on either side of it.
    TestBed.inject(Globals).setGeneralSettings({ garvioURL: 'en^https://garvio.example/guarantee' });
    // The mock is shared by all cases, so calls of earlier ones would be counted too.
    openPhoneWindow.mockClear();

    TestBed.inject(InAppBrowser).openLink(link);

    // openLink() returns before the browser is opened, hence the waiting.
    await vi.waitFor(() =>
      expect([openPhoneWindow.mock.calls.length, open.mock.calls.length]).toEqual(whose === 'the app' ? [1, 0] : [0, 1]),
    );
  },
);
