/*
 * Runs the real link and push handlers on a simulated phone and checks where a tapped message, a
 * received message or an opened link leads. A test builds the phone for its situation, hands the
 * arrival to the test device and then awaits `settle`, which lets the dashboard load and waits for
 * the work to finish. The stubbed navigator and overlays and a listener for dashboard reloads
 * write into one list, so its order counts and an empty list means that nothing opened.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { SecurityService } from '@app/services/session/security.service';
import { SignInService } from '@app/services/account/sign-in.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { EmailLinks } from '../session/email-links';
import { OpenedLinks } from './opened-links';
import { PushArrivals } from './push-arrivals';

const SITE = 'https://delivery.trevik.example/prg/jsp/redirect_page.xhtml?AWB=1000000005';
const PORTAL = 'https://invora.trevik.example/invoice/1';
/**
 * Differs from PORTAL, so the bill cases prove that the page gets the address from the sign-in and
 * not the one in the message.
 */
const SIGNED_IN_PORTAL = 'https://invora.trevik.example/sso';

interface Situation {
  user?: string;
  /** The dashboard comes only after the arrival. */
  early?: boolean;
  noCentre?: boolean;
  page?: string;
  drawer?: boolean;
  /** A shipment is being sent or paid. */
  pays?: boolean;
}

/** A phone on which nobody is at work; `opened` lists what the arrival has led to. */
function phone({ user, early, noCentre, page = '/side-menu/dashboard/home-page-new', drawer, pays }: Situation = {}) {
  const device = new TestDevice();
  const opened: string[] = [];
  // `push` returns the new length, which is at least 1, so each navigation counts as successful.
  const show = async (address: string) => !!opened.push(address);
  // The address stays at `page` whatever is opened, so code that looks at it later still sees the
  // page the arrival met.
  const navigator = { address: page, forward: show, root: show };
  const overlays = {
    top: () => (drawer ? { path: 'language-drawer', kind: 'drawer' } : undefined),
    close: async () => undefined,
    leaveAll: async () => true,
    // Writes path, details and shipment type as one entry and drops what is empty. The type is
    // added only if the shipment carries SITE, so 'change-delivery-address deeplink' vouches for
    // the link as well.
    page: async (path: string, inputs: { urlDetails?: string; shipmentTemp?: { vydLink: string; type: string } }) =>
      opened.push([path, inputs.urlDetails, inputs.shipmentTemp?.vydLink === SITE && inputs.shipmentTemp.type].filter(Boolean).join(' ')),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      provideTranslateService(),
      { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work() } },
      { provide: DataSyncService, useValue: { adhocSync: async () => undefined } },
      { provide: EmailLinks, useValue: { isEmailLink: () => false } },
      {
        provide: FeatureDao,
        useValue: { retreiveNotificationCenterStatus: async () => !noCentre, retrieveInvoraStatus: async () => true },
      },
      { provide: Navigator, useValue: navigator },
      { provide: NotificationsService, useValue: { setNotificationsData: async () => undefined } },
      { provide: Overlays, useValue: overlays },
      { provide: SecurityService, useValue: { userAlreadyLogin: () => !!user } },
      {
        provide: SignInService,
        useValue: {
          invoraSSOLogin: async () => ({ statusCode: '200', loginURL: SIGNED_IN_PORTAL }),
          updatePushTokenOnline: async () => undefined,
        },
      },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.isGuest.set(!user);
  // Guests have a country too, so a message refreshes the news for them as it does for users.
  globals.setUser({ userId: user, userCountryCd: 'BE' });
  globals.tempData.isDashboardLoaded.set(!early);
  // Both outcomes come as the same event; what it carries tells the home tab from a plain reload
  // of the dashboard.
  TestBed.inject(Events).subscribe(AppConstants.EVENT_RELOADDASHBOARD, (home) => opened.push(home ? 'home tab' : 'dashboard'));
  if (pays) TestBed.inject(UnclearShipment).hold({}, TestBed.inject(DestroyRef));
  // Creating the two services is what registers their handlers with the device. It has to happen
  // before a test taps a message or opens a link.
  TestBed.inject(OpenedLinks);
  TestBed.inject(PushArrivals);

  // The order matters: the dashboard is reported as loaded, the tick runs the effects that depend
  // on it, the imports these start are awaited, and a last timeout lets remaining promises finish.
  const settle = async () => {
    globals.tempData.isDashboardLoaded.set(true);
    TestBed.tick();
    await vi.dynamicImportSettled();
    await new Promise((resolve) => setTimeout(resolve));
    return opened;
  };
  return { device, globals, settle };
}

const DELIVERY = { type: 'VYD', mngDlvryURL: SITE, userId: 'ann' };
const BILL = { type: 'INVORA', url: PORTAL, userId: 'ann' };
const ANN = { user: 'ann' };

describe('a push message', () => {
  // The expected values follow the first fitting line in outcomes.ts. An offer for a guest with
  // the dashboard loaded passes over the four lines for users, the one for an unloaded dashboard
  // and the one for links. With a centre it ends at 'home tab', without one at 'dashboard'. A link
  // that fails its check turns the message into news, hence '/notification-center' for a user.
  it.each([
    ['about a delivery', DELIVERY, ANN, ['change-delivery-address deeplink']],
    ['about a delivery', DELIVERY, { ...ANN, early: true }, ['change-delivery-address deeplink']],
    ['about a delivery', DELIVERY, {}, ['home tab']],
    ['about a delivery', DELIVERY, { early: true }, []],
    ['about somebody else’s delivery', DELIVERY, { user: 'lukas' }, []],
    ['about a bill', BILL, ANN, [`invora ${SIGNED_IN_PORTAL}`]],
    ['about a bill', BILL, { ...ANN, early: true }, [`invora ${SIGNED_IN_PORTAL}`]],
    ['about a bill', BILL, {}, ['home tab']],
    ['with an offer', { type: 'PROMO' }, ANN, ['/notification-center']],
    ['with an offer', { type: 'PROMO' }, { ...ANN, early: true }, ['/notification-center']],
    ['with an offer', { type: 'PROMO' }, { ...ANN, noCentre: true }, ['dashboard']],
    ['with an offer', { type: 'PROMO' }, {}, ['home tab']],
    ['with an offer', { type: 'PROMO' }, { noCentre: true }, ['dashboard']],
    ['with an offer', { type: 'PROMO' }, { page: '/getaquote' }, ['/side-menu', 'home tab']],
    ['about a delivery, without a link', { type: 'VYD' }, ANN, ['/notification-center']],
    ['with a link to somewhere else', { type: 'VYD', mngDlvryURL: 'https://elsewhere.example' }, ANN, ['/notification-center']],
    ['about a bill that lies elsewhere', { ...BILL, url: 'https://elsewhere.example/invoice/1' }, ANN, ['/notification-center']],
    ['with a script for a link', { type: 'INVORA', url: 'javascript:alert(1)' }, ANN, ['/notification-center']],
    ['of no type, with a link', { mngDlvryURL: SITE }, ANN, ['change-delivery-address']],
    ['about a new address', { type: 'UPDATEEM' }, ANN, []],
  ])('%s %o leads %o to %s', async (_, data, situation, expected) => {
    const { device, settle } = phone(situation);
    device.push.tap(data);
    expect(await settle()).toEqual(expected);
  });

  // A received message opens something only if no overlay is on top and the page is an idle one.
  // The default page under '/side-menu' is, '/getaquote' isn't, and the drawer counts as an
  // overlay.
  it.each([
    [{}, ['/notification-center']],
    [{ drawer: true }, []],
    [{ page: '/getaquote' }, []],
  ])('that comes while the app is open never interrupts: %o', async (situation, expected) => {
    const { device, settle } = phone({ ...ANN, ...situation });
    device.push.receive({ type: 'INFO' });
    expect(await settle()).toEqual(expected);
  });

  // Nobody is signed in, so the links wait in `tempData`. The delivery has to replace the bill
  // completely: its own link and user are there, and `invoraURL` is empty again.
  it('leaves its link to the user it was sent to, and only the latest one waits', async () => {
    const { device, globals, settle } = phone();
    device.push.tap(BILL);
    device.push.tap({ ...DELIVERY, userId: 'lukas' });
    await settle();
    const { invoraURL, userId, vydURL } = globals.tempData;
    expect([vydURL(), userId(), invoraURL()]).toEqual([SITE, 'lukas', undefined]);
  });
});

describe('a link', () => {
  // From '/getaquote' the app goes to '/side-menu' first, but while a shipment is being paid the
  // page beneath has to stay, so the site opens right above it. The last address merely begins
  // like the delivery host and must not pass for it.
  it.each([
    ['to the delivery site', SITE, ANN, ['change-delivery-address']],
    ['to the delivery site', SITE, { ...ANN, early: true }, ['change-delivery-address']],
    ['to the delivery site', SITE, {}, ['change-delivery-address']],
    ['to the delivery site', SITE, { page: '/getaquote' }, ['/side-menu', 'change-delivery-address']],
    ['to the delivery site', SITE, { page: '/shipment-creation-costsummary', pays: true }, ['change-delivery-address']],
    ['to anywhere else', 'https://elsewhere.example/?AWB=1', ANN, []],
    ['to anywhere else', 'https://delivery.trevik.example.elsewhere.example', {}, []],
  ])('%s (%s) leads %o to %s', async (_, link, situation, expected) => {
    const { device, settle } = phone(situation);
    device.app.openLink(link);
    expect(await settle()).toEqual(expected);
  });

  // In outcomes.ts the line for an unloaded dashboard comes before the one for links, so a guest
  // gets 'nothing' here, while the same link opens the site once the dashboard is there.
  it('that starts the app for a guest is left to the home page', async () => {
    const { device, globals, settle } = phone({ early: true });
    device.app.openLink(SITE);
    // Read before `settle`, so both values must be set as soon as the link arrives, not after the
    // dashboard has loaded.
    expect([globals.changeDeliveryGuestNoDashboard(), globals.tempData.vydURL()]).toEqual([true, SITE]);
    expect(await settle()).toEqual([]);
  });
});
