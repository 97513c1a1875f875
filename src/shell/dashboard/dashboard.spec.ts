/*
 * Checks which tab the dashboard opens first and in which order its prompts appear. `open` builds
 * the tabs and prompts over fakes for the services, the navigator and the overlays. The fakes that
 * would put something on the screen write its name into one `shown` list, so a test can compare
 * the whole sequence. A test adjusts the globals, the fakes or `answers`, calls the tabs or
 * prompts, and then reads that list.
 */
import { TestBed } from '@angular/core/testing';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { CommonService } from '@app/services/country/common.service';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { ShipmentCountsService } from '@app/services/tracking/shipment-counts.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { provideTestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { NewerRelease } from '../newer-release';
import { DashboardPrompts } from './dashboard-prompts';
import { DashboardTabs } from './dashboard-tabs';
import { MandatoryAddress } from './mandatory-address';

/** The dashboard of a user who expects shipments. `shown` lists the tabs and prompts that open, in their order. */
function open({ expected = 3, hasAddress = true } = {}) {
  const shown: string[] = [];
  const answers: Record<string, unknown> = {};
  // The name is recorded at once, and the answer is looked up at that moment, so a test may fill
  // `answers` after `open`. A name without an entry yields undefined; an entry that is itself a
  // promise keeps the prompt open until it resolves.
  const show = async (name: string) => {
    shown.push(name);
    return answers[name];
  };
  // Only the last segment is recorded: '/side-menu/dashboard/to-me' becomes 'to-me'. `root` leaves
  // `address` as it is, so a test moves the user by assigning to it.
  const navigator = { address: '/side-menu/dashboard/home-page-new', root: (address: string) => show(address.split('/').pop() ?? '') };
  const settings = vi.fn(async () => [{ value: 'Y' }]);
  const hasNews = vi.fn(async () => true);
  const fingerPrint = {
    isFingerprintSensorAvailable: async () => true,
    getFingerprintSensorType: async () => 'face',
    setUserFingerPrint: vi.fn(),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      DashboardTabs,
      { provide: AlertUtil, useValue: { showAlert: show, showAlertWithCustomButtons: ({ header }: { header: string }) => show(header) } },
      { provide: CommonService, useValue: { getCountrySettingsByNameOnline: settings } },
      { provide: DataSyncService, useValue: { syncInfoAlerts: hasNews } },
      { provide: FingerPrintService, useValue: fingerPrint },
      { provide: MandatoryAddress, useValue: { verifyMandateAddress: async () => hasAddress } },
      { provide: Navigator, useValue: navigator },
      { provide: NewerRelease, useValue: { install: () => show('store') } },
      { provide: Overlays, useValue: { drawer: show, popover: show } },
      { provide: ShipmentCountsService, useValue: { getToMeAllShipmentsCount: async () => expected } },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.isGuest.set(false);
  return {
    answers,
    fingerPrint,
    globals,
    hasNews,
    navigator,
    settings,
    shown,
    prompts: TestBed.inject(DashboardPrompts),
    tabs: TestBed.inject(DashboardTabs),
  };
}

type Opened = ReturnType<typeof open>;

/** What the country offers. */
const KNOWN = Promise.resolve();

describe('the dashboard', () => {
  // Each row holds who it is, the tabs that should open, the options for `open`, a change made
  // before loading, and whether home was asked for. An empty list means that no tab is opened.
  it.each<[string, string[], Parameters<typeof open>[0], ((phone: Opened) => void)?, boolean?]>([
    ['who expects shipments', ['to-me'], {}],
    ['who expects none', ['home-page-new'], { expected: 0 }],
    ['who gives no address where one is wanted', [], { hasAddress: false }],
    ['who wants to be at home', ['home-page-new'], {}, undefined, true],
    ['who has just registered', ['home-page-new'], {}, ({ globals }) => globals.setGeneralSettings({ isNewUserRegistered: true })],
    ['a guest', [], {}, ({ globals }) => globals.isGuest.set(true)],
    ['who is offline', [], {}, ({ settings }) => settings.mockRejectedValue(new Error())],
    [
      'who has moved to another country',
      [],
      {},
      ({ globals, settings }) =>
        settings.mockImplementation(async () => {
          // The country changes while its settings are being fetched, so the reply belongs to the
          // former country and must not choose a tab.
          globals.setUser({ userCountryCd: 'FR' });
          return [{ value: 'Y' }];
        }),
    ],
    ['who has gone on to another page', [], {}, ({ navigator }) => (navigator.address = '/getaquote')],
    ['who has opened another tab', [], {}, ({ navigator }) => (navigator.address = '/side-menu/dashboard/from-me')],
  ])('shows %s the right tab', async (_, expected, phone, change, goToHome) => {
    const opened = open(phone);
    change?.(opened);
    await opened.tabs.loadPage(KNOWN, goToHome);
    expect(opened.shown).toEqual(expected);
  });

  it('leaves the tab alone once the user is at work', async () => {
    const { shown, tabs } = open();
    const choice = tabs.loadPage(KNOWN);
    // The choice is still pending here. Without this call the three expected shipments would lead
    // to 'to-me', as in the first row of the table.
    tabs.use();
    await choice;
    expect(shown).toEqual([]);
  });

  it.each([
    ['/side-menu/dashboard/home-page-new', 1],
    ['/login', 0],
  ])('reminds a guest whom a message has led here to sign in, but not on %s', async (address, reminders) => {
    // Installed before `loadPage`, so that the delayed reminder lands on the fake clock and needs
    // no real wait.
    vi.useFakeTimers();
    const { globals, navigator, tabs } = open();
    const remind = vi.fn();
    TestBed.inject(Events).subscribe(AppConstants.SHIPMENTDETAILS_LOGIN_ALERT, remind);
    globals.isGuest.set(true);
    globals.tempData.pushType.set('VYD');
    await tabs.loadPage(KNOWN);
    // Set after loading but before the timers fire: what counts is the page the guest is on when
    // the reminder is due.
    navigator.address = address;
    vi.runAllTimers();
    vi.useRealTimers();
    expect(remind).toHaveBeenCalledTimes(reminders);
  });

  it('stays with what has just been shipped', async () => {
    const { globals, shown, tabs } = open();
    globals.isGoToFromMe.set(true);
    const choice = tabs.loadPage(KNOWN);
    // Called while the choice is pending: the list must hold 'from-me' alone, without the 'to-me'
    // that three expected shipments would otherwise bring.
    await tabs.selectWanted();
    await choice;
    expect(shown).toEqual(['from-me']);
  });

  it('tells one thing after the other, and each once', async () => {
    const { answers, fingerPrint, globals, prompts, shown } = open();
    await globals.setOptionalUpdate('9.0');
    globals.setGeneralSettings({ isFingerprintRegistration: true, isNewUserRegistered: true });
    globals.tempData.shouldAutoDisplayInfoAlertPopup.set(true);
    // Holds the fingerprint question open, which proves that later prompts wait for its answer:
    // until it resolves, the list stops at three entries.
    const accepted = Promise.withResolvers<boolean>();
    Object.assign(answers, { appUpdate_popup_title: 'common_btnUpdate', 'registration-fingerprint': accepted.promise });

    prompts.show();
    prompts.showCountryAlerts();
    await vi.waitUntil(() => shown.includes('registration-fingerprint'));
    expect(shown).toEqual(['appUpdate_popup_title', 'store', 'registration-fingerprint']);
    accepted.resolve(true);
    await vi.waitUntil(() => shown.includes('info-alert-drawer'));
    expect(shown.slice(3)).toEqual(['registration_accCreated', 'info-alert-drawer']);
    expect(fingerPrint.setUserFingerPrint).toHaveBeenCalledExactlyOnceWith(true);

    prompts.show();
    prompts.showCountryAlerts();
    // An absence can't be waited for, so 20 ms give a repeated prompt time to turn up. Five is the
    // three entries before the answer plus the two after it.
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(shown).toHaveLength(5);
  });

  it("shows the country's news late when they couldn't be had at first", async () => {
    const { globals, hasNews, prompts, shown } = open();
    globals.tempData.shouldAutoDisplayInfoAlertPopup.set(true);
    // Only the first request fails; the next one gets the default answer, true. Both calls are
    // made without a wait between them, yet the drawer must open just once.
    hasNews.mockRejectedValueOnce(new Error('offline'));
    prompts.showCountryAlerts();
    prompts.showCountryAlerts();
    await vi.waitUntil(() => shown.length);
    expect(shown).toEqual(['info-alert-drawer']);
  });

  it("keeps the country's news for who has gone on to another page", async () => {
    const { globals, navigator, prompts, shown } = open();
    globals.tempData.shouldAutoDisplayInfoAlertPopup.set(true);
    navigator.address = '/getaquote';
    prompts.showCountryAlerts();
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(shown).toEqual([]);

    // The flag isn't set again, so the drawer can open now only if the call on the other page left
    // the news pending.
    navigator.address = '/side-menu/dashboard/home-page-new';
    prompts.showCountryAlerts();
    await vi.waitUntil(() => shown.includes('info-alert-drawer'));
  });
});
