import { TestBed } from '@angular/core/testing';
import { faults } from '../../../../carrier/faults';
import { Events } from '@app/core/events';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { ShippingOffer } from '@app/services/shipping/shipping-offers.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { aPackage } from '@app/testing/rates';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ShipmentCreationOpener } from '../shipment-creation-opener.service';

const PORTAL = 'https://ship.trevik.example/pwa-ui/';

const QUOTE = {
  ...{
    getQuotesFlow: true,
    originCtryCd: 'AE',
    originCity: 'دبي',
    destinationCtryCd: 'PL',
    destinationCity: 'Łódź',
    destinationZip: '90-001',
  },
  ...{ shippingDate: '16/12/2026', selectedPackage: [aPackage({ packageTyCd: 'BOX' })], isPackage: true, dutiable: true },
  ...{ declaredValue: '45', currencyCode: 'AED', customerAccNo: '', promocode: 'WELCOME10', isShipmentOnline: false },
  productDetails: { productCode: 'P', productLocalCode: 'P', eddDate: '2026-12-21', eddTime: '12:00' },
} as QuotesPageData;

/** Ann begins a shipment, in the Emirates unless told otherwise. */
async function begin(
  quote?: QuotesPageData,
  { userCountryCd = 'AE', scPlivexRedirectURL = PORTAL, isInApp = true, lost = '', triesAgain = false } = {},
) {
  const media = new TestMedia();
  const navigator = { forward: vi.fn(), root: vi.fn(), leaveOpen: async () => true };
  const confirm = async () => {
    faults(carrier.state).clear();
    return triesAgain;
  };
  const alerts = { while: (work: () => unknown) => work(), confirm: vi.fn(confirm), showSystemError: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTestMedia(media),
      { provide: AlertUtil, useValue: alerts },
      { provide: Navigator, useValue: navigator },
      { provide: Overlays, useValue: {} },
    ],
  });
  const { carrier, globals } = await annsPhone();
  globals.setUser({ userCountryCd });
  globals.setGeneralSettings({ scPlivexRedirectURL });
  vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockResolvedValue(isInApp);
  if (lost) faults(carrier.state).set(lost, 'outage');
  const opener = TestBed.inject(ShipmentCreationOpener);
  await (quote ? opener.openFromQuote(quote) : opener.openShipmentCreation({} as ShippingOffer));

  const [portal] = media.browser.opened;
  const ask = (request: object) => portal.tell('message', JSON.stringify(request));
  return { alerts, ask, carrier, media, navigator, portal, handOff: () => JSON.parse(atob(portal.page.split('redirect/?dtl=')[1])) };
}

describe('the hand-over to the web portal', () => {
  it.each([{ userCountryCd: 'BE' }, { scPlivexRedirectURL: '' }, { isInApp: false }])(
    'leaves the shipment to the app with %j',
    async (given) => {
      const { media, navigator } = await begin(undefined, given);

      expect(media.browser.opened).toEqual([]);
      expect(navigator.forward).toHaveBeenCalledOnce();
    },
  );

  it.each([
    [{ triesAgain: true }, 'AE', { inPortal: 1, inApp: 0 }],
    [{ triesAgain: true }, 'BE', { inPortal: 0, inApp: 1 }],
    [{ triesAgain: false }, 'AE', { inPortal: 0, inApp: 0 }],
  ])('is never guessed when its answer is lost: %j in %s', async (given, userCountryCd, expected) => {
    const { alerts, media, navigator } = await begin(undefined, { ...given, userCountryCd, lost: 'common/isFeatureEnabled' });

    expect(alerts.confirm).toHaveBeenCalledOnce();
    expect({ inPortal: media.browser.opened.length, inApp: navigator.forward.mock.calls.length }).toEqual(expected);
  });

  it('carries the quote, whatever script its cities are written in', async () => {
    const { carrier, handOff, navigator } = await begin(QUOTE);

    const place = { suburb: '', stateOrProvinceCode: '', stateOrProvinceName: '', businessParty: false, residentialAddress: false };
    expect(handOff()).toEqual({
      ...{ srcAppCd: 'TVEX', redirectTo: 'create-shipment', redirectFrom: 'get-a-quote', showHeader: false },
      referenceId: expect.stringMatching(/^SHIPMENTCREA-AE-\w{4}-cafe-20261215-\w{6}-\w{4}$/),
      token: expect.stringMatching(/^ey/),
      payload: {
        originAddress: { ...place, CtryCd: 'AE', city: 'دبي', postalCode: '' },
        destinationAddress: { ...place, CtryCd: 'PL', city: 'Łódź', postalCode: '90-001' },
        selectedPackages: [{ packageTyCd: 'BOX', weight: '2', length: '30', width: '20', height: '10', quantity: '1' }],
        productDetails: { ...QUOTE.productDetails, addonServices: [] },
        ...{ promocode: 'WELCOME10', selectedAccountNumber: '', declaredValueCurrency: 'AED', declaredValue: '45', dutiable: 'Y' },
        ...{ weightUOM: 'package_kg', dimUOM: 'package_cm', shippingType: 'package', shipmentFlowType: 'walkflow' },
        ...{ isUserSelectedPickupMandatory: false, shipmentDate: '2026-12-16', langCd: 'en', countryCd: 'AE', showHeader: false },
      },
    });
    expect(carrier.sent.find(({ name }) => name === 'common/isFeatureEnabled')?.body?.data['code']).toEqual(['ShipmentDropOff']);
    expect(navigator.forward).not.toHaveBeenCalled();
  });

  it.each([
    [PORTAL, ['closed']],
    ['https://ship.trevik.example', ['closed']],
    [`${PORTAL}x?action=session-expired`, ['closed']],
    [`${PORTAL}?action=from-me`, ['refreshed', 'closed']],
    [`${PORTAL}?action=fromme`, ['refreshed', '/side-menu/dashboard/from-me', 'closed']],
    [`${PORTAL}?action=home`, ['refreshed', '/side-menu', 'closed']],
    [`https://login.example/?back=${PORTAL}`, []],
  ])('at %s: %j', async (address, expected) => {
    const { navigator, portal } = await begin(QUOTE);
    const happened: string[] = [];
    TestBed.inject(Events).subscribe('EVENT_RELOAD_FROMMESHIPMENTCREATION', () => happened.push('refreshed'));
    navigator.root.mockImplementation((page: string) => happened.push(page));
    vi.spyOn(portal.window, 'close').mockImplementation(() => happened.push('closed'));

    portal.tell('loadstart', address);

    expect(happened).toEqual(expected);
  });
});

describe('what the portal asks of the app', () => {
  const CLOSURE = `${PORTAL}paid?order=O'1`;

  it.each([
    [['https://pay.example'], `${PORTAL}paid?order=O%271&showHeader=false&payment=false`],
    [['https://pay.example', `https://bank.example/?back=${CLOSURE}`], `${PORTAL}paid?order=O%271&showHeader=false&payment=true`],
    [['https://pay.example', `${CLOSURE}&ok=1#top`], `${PORTAL}paid?order=O%271&ok=1&showHeader=false&`],
  ])('is a payment that visits %j and returns to %s', async (pages, callback) => {
    const { ask, media, portal } = await begin();
    ask({ url: `Plivex_LaunchExtBrowser_Payment_${pages[0]}`, callBackUrl: `Plivex_LaunchExtBrowser_Pay_Closure_${CLOSURE}` });

    for (const page of pages) media.browser.last.load(page);
    media.browser.last.leave('closeDialog');

    await vi.waitFor(() => expect(portal.scripts).toEqual([`location.href = "${callback}";`]));
  });

  it('is the locator, whose links and unencrypted pages open outside the app', async () => {
    const { ask, media } = await begin();
    ask({ url: 'Plivex_LaunchExtBrowser_https://locator.example/?country=AE' });
    const locator = media.browser.last;

    locator.tell('message', 'launchExtBrowser-https://maps.example/');
    locator.load('http://plain.example/');
    locator.tell('message', 'launchExtBrowser-https://evil.example/');

    expect(locator.page).toBe('https://locator.example/?country=AE&eventIdentifier=launchExtBrowser-&');
    expect(media.systemBrowser.opened).toEqual(['https://maps.example/', 'http://plain.example/']);
    await vi.waitFor(() => expect(locator.scripts).toEqual(['history.back();']));
  });

  it('is a PDF or a calendar event; a PDF that cannot be opened is told', async () => {
    const { alerts, ask, media, portal } = await begin();

    portal.tell('message', `data:application/pdf;base64,${btoa('%PDF')}`);
    portal.tell('message', 'data:application/pdf;base64,%%%');
    ask({ url: `Plivex_LaunchExtBrowser_${PORTAL}?action=addtocalendar&startDate=2026-12-16T14:00&endDate=2026-12-17`, title: 'Pickup' });

    expect(media.files.opened.map(({ name }) => name)).toEqual([expect.stringMatching(/ 2026-12-15_10-00-\d\d\.pdf$/)]);
    expect(alerts.showSystemError).toHaveBeenCalledOnce();
    expect(media.calendar.events).toMatchObject([
      { title: 'Pickup', start: new Date(2026, 11, 16), end: new Date(2026, 11, 17), reminders: [30, 10] },
    ]);
  });

  it('is ignored when it is no request, no web address, or comes from another site', async () => {
    const { ask, media, portal } = await begin();

    for (const message of ['hello', 'null', '{"url":7}']) portal.tell('message', message);
    ask({ url: 'Plivex_LaunchExtBrowser_javascript:alert(1)' });
    portal.load('https://evil.example/');
    ask({ url: 'Plivex_LaunchExtBrowser_https://evil.example/pay' });

    expect(media.browser.opened).toEqual([portal]);
  });
});
