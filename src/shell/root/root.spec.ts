/*
 * Tests the services that work beside the pages, each created by injecting it and then driven from
 * outside: by device changes, app events, window messages or clicks. The fakes for device and
 * media record what reached the platform, and the published list records what went over Events.
 * The services are real, while alerts, labels, sign-in and the online country settings are
 * replaced.
 */
import { TestBed } from '@angular/core/testing';
import { Channel } from '@app/core/channel-values/channel-values';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { CommonService } from '@app/services/country/common.service';
import { LabelsService } from '@app/services/country/labels.service';
import { SecurityService } from '@app/services/session/security.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { AppThemes } from './app-themes';
import { FrameMessages } from './frame-messages';
import { LabelLanguage } from './label-language';
import { NetworkNotices } from './network-notices';
import { PauseAndResume } from './pause-and-resume';
import { WindowOpening } from './window-opening';

describe('beside the screens', () => {
  let device: TestDevice;
  let media: TestMedia;
  let published: string[];
  const setNotice = vi.fn();
  const showAlertToast = vi.fn();
  const getCountrySettingsByNameOnline = vi.fn();

  beforeEach(() => {
    device = new TestDevice();
    media = new TestMedia();
    // The mocks are made once for the whole block, so calls from one test would otherwise be
    // counted in the next.
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(device),
        provideTestMedia(media),
        { provide: AlertUtil, useValue: { setNotice, showAlertToast } },
        { provide: CommonService, useValue: Object.assign(Object.create(CommonService.prototype), { getCountrySettingsByNameOnline }) },
        { provide: LabelsService, useValue: { setLabelLanguages: () => undefined } },
        { provide: SecurityService, useValue: { userAlreadyLogin: () => true } },
      ],
    });
    published = [];
  });

  // Notes each event as its channel and values joined by commas, such as the resume channel
  // followed by ',90.5'. Only events published after this call are noted.
  const record = (...channels: Channel[]) =>
    channels.forEach((channel) =>
      TestBed.inject(Events).subscribe(channel, (...values: unknown[]) => published.push([channel, ...values].join())),
    );

  it('the network is told lost and back once each, from the first labels on', () => {
    record(AppConstants.EVENT_NETWORK_OFFLINE, AppConstants.EVENT_TRIGGER_ONLINE_EVENTS);
    TestBed.inject(NetworkNotices);
    TestBed.inject(LabelLanguage);
    // NetworkService exists by now, injected by LabelLanguage, but doesn't listen before init, so
    // this loss goes untold.
    device.network.go('none');
    expect(published).toEqual([]);

    // The first label change calls init, which finds the network gone and says so. The second
    // returns early; without that guard the loss would be published twice.
    TestBed.inject(Events).publish(AppConstants.EVENT_CHANGE_LABEL, 'en');
    TestBed.inject(Events).publish(AppConstants.EVENT_CHANGE_LABEL, 'fr');
    expect(TestBed.inject(Globals).generalSettings().networkAvailable).toBe(false);
    device.network.go('wifi');
    // From one connection to another is no return: the online events and the toast are expected
    // once.
    device.network.go('cellular');

    expect(published).toEqual([AppConstants.EVENT_NETWORK_OFFLINE, AppConstants.EVENT_TRIGGER_ONLINE_EVENTS]);
    // The second call has no arguments, which is how the notice is taken down.
    expect(setNotice.mock.calls).toEqual([['common_lostConnection'], []]);
    expect(showAlertToast).toHaveBeenCalledExactlyOnceWith('common_connectedBack', 3000);
  });

  it('countdowns learn how long the app was away, and nothing when it was not', () => {
    vi.useFakeTimers();
    record(AppConstants.EVENT_TIMER_RESUME);
    TestBed.inject(PauseAndResume);
    // No pause came before, so this one must leave nothing in the list.
    device.app.resume();
    device.app.pause();
    // Fake timers move Date.now along as well, and that is what the absence is measured with.
    vi.advanceTimersByTime(90_500);
    device.app.resume();
    expect(published).toEqual([`${AppConstants.EVENT_TIMER_RESUME},90.5`]);
    vi.useRealTimers();
  });

  it('windows open in the app, whether a script or a link in a text wants them', () => {
    TestBed.inject(WindowOpening);
    window.open('https://trevik.example/terms');
    document.body.innerHTML = '<p><a href="https://trevik.example/privacy" target="_blank"><b>Privacy</b></a></p>';
    // The click lands on the bold text inside the link, so the service has to look upwards for the
    // anchor.
    document.querySelector('b')?.click();
    window.open('https://maps.example', '_system');

    expect(media.browser.opened.map(({ page }) => page)).toEqual(['https://trevik.example/terms', 'https://trevik.example/privacy']);
    expect(media.systemBrowser.opened).toEqual(['https://maps.example']);
  });

  it('only the carrier’s own framed pages get documents downloaded, never outside the app’s folder', async () => {
    TestBed.inject(FrameMessages);
    const label = new Blob(['label']);
    // Stored under the encoded address, because webPage hands on the normalised href: 'a b.pdf' is
    // asked for as 'a%20b.pdf'.
    media.files.web.set('https://files.example/a%20b.pdf', label);
    const data = { action: 'download', url: 'https://files.example/a b.pdf', fileName: '../../label.pdf' };

    // The foreign messages go first; had they been answered, the exact lists at the end would hold
    // more than one entry.
    dispatchEvent(new MessageEvent('message', { origin: 'https://elsewhere.example', data }));
    dispatchEvent(new MessageEvent('message', { origin: 'https://elsewhere.example', data: 'launchExtBrowser-https://bad.example' }));
    dispatchEvent(new MessageEvent('message', { origin: location.origin, data }));
    dispatchEvent(new MessageEvent('message', { origin: location.origin, data: 'launchExtBrowser-https://good.example' }));

    // Download and opening are asynchronous, so the test waits for the result.
    await vi.waitFor(() => expect(media.files.opened).toEqual([{ name: 'label.pdf', content: label }]));
    expect(media.systemBrowser.opened).toEqual(['https://good.example']);
  });

  // The columns are the theme asked for, the country's darkmode value, the class on the body and
  // the theme that stays chosen. No theme falls back on the chosen 'dark-theme'. In the last two
  // rows the page looks light although 'dark-theme' stays chosen.
  it.each([
    ['dark-theme', 'Y', 'dark-theme', 'dark-theme'],
    ['auto-theme', 'Y', 'dark-theme', 'auto-theme'],
    [undefined, 'Y', 'dark-theme', 'dark-theme'],
    ['dark-theme', 'N', 'light-theme', 'dark-theme'],
    ['light-theme', undefined, 'light-theme', 'dark-theme'],
  ])('%s, where the dark theme is allowed (%s), looks like %s and leaves %s chosen', async (theme, allowed, look, chosen) => {
    // The device itself is dark, which is why 'auto-theme' ends up as 'dark-theme' on the body.
    device.theme.dark.set(true);
    const globals = TestBed.inject(Globals);
    globals.setUser({ userCountryCd: 'BE' });
    globals.setSelectedAppTheme('dark-theme');
    // The row without a value stands for a lookup that fails, not for a country that lacks the
    // setting.
    if (allowed) getCountrySettingsByNameOnline.mockResolvedValue([{ name: 'darkmode', value: allowed }]);
    else getCountrySettingsByNameOnline.mockRejectedValue(new Failure('Server Error'));

    await TestBed.inject(AppThemes).setAppThemeConfig(theme);
    // Runs pending effects before the class is read.
    TestBed.tick();

    // Compares the whole attribute, so a leftover class from another theme would fail the test
    // too.
    expect(document.body.className).toBe(look);
    expect(globals.selectedAppTheme()).toBe(chosen);
  });
});
