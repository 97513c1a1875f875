import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { SecurityService } from '@app/services/session/security.service';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { ChangeDeliveryAddressPage } from './change-delivery-address.page';

type Opened = Inputs<'change-delivery-address'>['shipmentTemp'];

const SITE = 'https://vyd.trevik.example';
const SIGN_IN = 'https://preferences.trevik.example/be/auth/tvex.html';
const SHIPMENT: Opened = { vydLink: `${SITE}/delivery?AWB=1000000006`, type: 'trackDetails' };
const MAP = 'https://www.google.com/maps/search/?query=Ghent';

/** The page for a signed-in user of a country that has its own sign-in page; for a guest when `user` is false. */
async function open(shipmentTemp: Opened, { user = true, online = true } = {}) {
  const media = new TestMedia();
  const device = new TestDevice();
  const close = vi.fn(async () => undefined);
  const left = vi.fn();
  useCarrier({ faults: { 'common/countrySettingsBySettingName': 'drop' } });
  if (!online) device.network.go('none');
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTranslateService(),
      provideTestDatabase(),
      provideTestDevice(device),
      provideTestMedia(media),
      { provide: Overlays, useValue: { close } },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.isGuest.set(!user);
  globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'nl' });
  globals.setGeneralSettings({
    vydNewIframeFlag: 'Y',
    deliveryPreferenceURL: 'https://preferences.trevik.example/{countryCd}/auth/tvex.html',
    deliveryPreferenceApiKey: 'a"key',
  });
  TestBed.inject(SecurityService).setSecureData({ accessToken: 'a-token' });
  TestBed.inject(Events).subscribe(AppConstants.EVENT_EXIT_CHANGEDELIVERY, left);

  const page = TestBed.createComponent(ChangeDeliveryAddressPage);
  page.componentRef.setInput('shipmentTemp', shipmentTemp);
  await page.whenStable();
  return { close, device, globals, left, media, page };
}

describe('changing a delivery', () => {
  beforeEach(() => vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
  afterEach(() => vi.useRealTimers());

  it.each<[string, Opened, { user?: boolean }, string]>([
    ['a guest', SHIPMENT, { user: false }, `${SITE}/delivery?AWB=1000000006&src=tvex&noheader=false&nodisc=true&locale=nl-BE&`],
    ['a link without a scheme', { vydLink: 'vyd.trevik.example/a', type: '' }, {}, `${SITE}/a?src=tvex&`],
    ['an unencrypted link', { vydLink: 'http://vyd.trevik.example/a', type: '' }, {}, `${SITE}/a?src=tvex&`],
    ['a user', SHIPMENT, {}, SIGN_IN],
    ['a user with a link from outside', { vydLink: `${SITE}/prg/a`, type: 'deeplink' }, {}, SIGN_IN],
    ['a link of an unknown host', { vydLink: 'https://elsewhere.example/a', type: 'deeplink' }, {}, 'https://elsewhere.example/a?src='],
  ])('opens the site for %s', async (_, shipment, who, address) => {
    const { media } = await open(shipment, who);
    expect(media.browser.last.page.startsWith(address)).toBe(true);
  });

  it("tells the window the app's look and the site's host", async () => {
    const { media } = await open(SHIPMENT, { user: false });
    expect(media.browser.last.options).toMatchObject({ isdarkmode: 'no', paymentgatewaystring: 'vyd.trevik.example' });
  });

  it("signs the user in on the country's page and on the site's own, and on no other", async () => {
    const { media } = await open(SHIPMENT);
    const browser = media.browser.last;

    for (const address of [
      'http://preferences.trevik.example/be/auth/tvex.html',
      'https://elsewhere.example/auth/tvex.html',
      'https://elsewhere.example/?https://preferences.trevik.example/be/auth/tvex.html',
    ]) {
      browser.load(address);
      await vi.advanceTimersByTimeAsync(600);
    }
    browser.load(SIGN_IN);
    browser.load('https://elsewhere.example/'); // moved on before the form was filled in
    await vi.advanceTimersByTimeAsync(600);
    expect(browser.scripts).toEqual([]);

    browser.load(SIGN_IN);
    await vi.advanceTimersByTimeAsync(600);
    expect(submitted(browser.scripts[0])).toEqual({
      key: 'a"key',
      jwt: 'a-token',
      page: expect.stringMatching(/^\/jsp\/redirect_page\.xhtml\?AWB=1000000006&src=tvex&/),
    });

    browser.load('https://del.trevik.example/auth/tvex.html');
    await vi.advanceTimersByTimeAsync(600);
    expect(browser.scripts).toHaveLength(2);
  });

  it('opens maps outside and comes back to the page before', async () => {
    const { close, media } = await open(SHIPMENT);
    media.browser.last.load(`${SITE}/delivery`);
    media.browser.last.load(MAP);

    expect(media.systemBrowser.opened).toEqual([MAP]);
    expect(media.browser.last.page).toBe(`${SITE}/delivery`);
    expect(close).not.toHaveBeenCalled();
  });

  it.each<[Opened['type'], number]>([
    ['trackDetails', 0],
    ['deeplink', 1],
    ['', 1],
  ])('closes when the site is left, and tells about it when it was opened as "%s"', async (type, told) => {
    const { close, left, media } = await open({ ...SHIPMENT, type });
    media.browser.last.leave('closeButton');
    await vi.waitFor(() => expect(left).toHaveBeenCalledTimes(told));
    expect(close).toHaveBeenCalledOnce();
  });

  it('can be tried again once the phone is online', async () => {
    const { device, media, page } = await open(SHIPMENT, { online: false });
    expect(media.browser.opened).toEqual([]);

    device.network.go('wifi');
    page.nativeElement.querySelector('ion-content button').click();
    expect(media.browser.last.page).toBe(SIGN_IN);
  });
});

/** What the script sends from the sign-in page, whose fields it fills in. */
function submitted(script: string): Record<string, string> {
  const form = document.createElement('form');
  form.innerHTML = '<input name="key"><input name="jwt"><input name="page">';
  const submit = (form.submit = vi.fn());
  // eslint-disable-next-line @typescript-eslint/no-implied-eval -- the script is what is tested
  const run = new Function('document', 'location', script);
  run({ getElementById: (id: string) => (id === 'jwtForm' ? form : null) }, new URL(SIGN_IN));
  expect(submit).toHaveBeenCalledOnce();
  return Object.fromEntries(new FormData(form)) as Record<string, string>;
}
