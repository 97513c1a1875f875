/*
 * Drives the country drawer and the notice popover through their rendered screens, against a
 * simulated carrier whose faults and answers a test can set. openDrawer signs in, syncs the
 * places, puts spies on overlays and alerts, and only then creates the page. Since the overlays
 * are spies, a saved place is read from the arguments of the close call, and a refusal from the
 * field messages or the alert. Much of the page's work runs on after a click, so the tests poll
 * for an outcome instead of reading it at once.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { AddressComponent } from '@app/core/records/map-address';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { laneAlertCheckUrl } from '@app/shared/places/lane-notices.service';
import { MapsUtil } from '@app/shared/places/maps-util';
import { fieldsOn, syncPlaces } from '@app/testing/places';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { MapInputs } from '@app/ui/navigation/screens/service-points.screens';
import { CarrierOptions } from '../../../carrier/carrier';
import { faults } from '../../../carrier/faults';
import { LaneAlertPopoverPage } from './lane-alert-popover.page';
import { ShippingcountrydrawerPage } from './shippingcountrydrawer.page';

const [COUNTRY, POSTCODE, ZIP, CITY, STATE] = [
  'register_country',
  'newAddress_postal',
  'newAddress_zip',
  'newAddress_city',
  'newAddress_state',
];
const MISSING = 'field_errormessage_extension';
/**
 * Only the click flow is on, which is what makes the refusals of countries further down possible;
 * one test turns the walk flow on to lift them.
 */
const ONLINE = { enabledClickFlow: true, enabledWalkFlow: false, enabledCFB: false, isAccountUser: false, originCountryCd: 'BE' };
const BERLIN = { ctryCd: 'DE', ctryNm: 'Germany', ctyNm: 'Berlin', dist: 'Mitte', zip: '10115', cDivCd: '', cDivNm: '' };
/**
 * An edited destination is the one case in which the drawer asks before it replaces the country,
 * and the confirm spy answers no by default.
 */
const EDIT = { locationType: 'editDestination', locationDetails: BERLIN } as const;

beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular()] }));

async function openDrawer(inputs: Partial<Inputs<'shippingcountrydrawer'>> = {}, options: CarrierOptions = {}) {
  const phone = await annsPhone(options);
  // This and the spies below come before the page is created, because ngOnInit already looks up a
  // country or starts a verification.
  await syncPlaces();
  const [alerts, overlays] = [TestBed.inject(AlertUtil), TestBed.inject(Overlays)];
  const close = vi.spyOn(overlays, 'close');
  const popover = vi.spyOn(overlays, 'popover').mockResolvedValue(undefined);
  const page = vi.spyOn(overlays, 'page').mockResolvedValue(undefined);
  const alert = vi.spyOn(alerts, 'showAlert').mockResolvedValue();
  const confirm = vi.spyOn(alerts, 'confirm').mockResolvedValue(false);
  // Runs the work at once and hands back its promise, so a pick from the map still waits for the
  // real change of place.
  vi.spyOn(alerts, 'while').mockImplementation((work) => work());
  vi.spyOn(TestBed.inject(MapsUtil), 'getMapToDisplay').mockResolvedValue('new-map');

  const fixture = TestBed.createComponent(ShippingcountrydrawerPage);
  // The given inputs come last and so override the defaults. They are set before the first
  // rendering, since ngOnInit reads the required ones.
  for (const [name, value] of Object.entries({ locationType: 'destination', countryCode: 'BE', getRatesConfig: ONLINE, ...inputs }))
    fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const screen = fixture.nativeElement as HTMLElement;
  const fields = fieldsOn(screen);
  // Waits until the selector matches, so a test may press a button that has yet to be rendered.
  const press = async (selector: string) => (await vi.waitUntil(() => screen.querySelector<HTMLElement>(selector))).click();

  return {
    ...phone,
    ...fields,
    close,
    popover,
    alert,
    confirm,
    // A button marked aria-busy doesn't match, so the press waits until that mark is gone.
    save: () => press('app-button-bar button:not([aria-busy])'),
    // The first argument of close is the name of the overlay, the second the result of the drawer.
    saved: async () => (await vi.waitUntil(() => close.mock.lastCall))[1],
    async pickCountry(name: string) {
      // Leaves out the last letter, so that the country comes from tapping the suggestion and not
      // from a complete name: "Germany" is typed as "German".
      await fields.type(COUNTRY, name.slice(0, -1));
      await fields.tap(name);
    },
    async openMap() {
      await press('[aria-label=location_pickOnMap]');
      // The page spy opens no map but keeps the inputs it was given. Calling pick runs the
      // drawer's own callback, and its return value is the answer the map would get.
      const map = page.mock.lastCall?.[1] as MapInputs;
      return { ...map, pick: (address: Partial<AddressComponent>) => map.callback({ suburbanName: '', ...address } as AddressComponent) };
    },
  };
}

describe('location drawer', () => {
  it('fills a whole place from a tapped postcode, and keeps its service area', async () => {
    const drawer = await openDrawer();
    await drawer.pickCountry('United States');
    await drawer.type(ZIP, '627');
    await drawer.tap('62701 Springfield');
    await drawer.save();

    expect(await drawer.saved()).toMatchObject({
      fromCountryCd: 'US',
      frompostCode: '62701',
      fromCity: 'Springfield',
      fromStateCd: 'IL',
      isState: 'Y',
    });
    // The service area is no part of the result. It goes into the globals, for a destination into
    // the receiver's signal.
    expect(drawer.globals.quoteReceiverSrvACd()).toBe('ORD');
  });

  it('waits for the verification of what was typed last, and gives the postcode its blank', async () => {
    const drawer = await openDrawer();
    await drawer.pickCountry('United Kingdom');
    await drawer.type(POSTCODE, 'sw1a1aa');
    await drawer.type(CITY, 'London');
    // Nothing is awaited between typing and saving, so the save itself has to wait for the
    // verification; the blank in the postcode shows that it did.
    await drawer.save();
    expect(await drawer.saved()).toMatchObject({ frompostCode: 'SW1A 1AA', fromCity: 'London', fromSuburb: '' });
  });

  // An origin starts with the home country, so none is picked here. Ghent gets the message about
  // the pair of postcode and city with 1000, but the one about the city alone with 9999. "Bru"
  // shows that the beginning of a name isn't enough.
  it.each([
    ['1000', 'Ghent', 'ulvo_errorMsgZipCity'],
    ['1000', 'Bru', 'ulvo_errorMsgZipCity'],
    ['9999', 'Ghent', 'ulvo_errorMsgCity'],
    ['10000', '', MISSING],
    ['4000', 'Liège (', 'field_refusedCharacters'],
  ])('refuses the origin %s %s with one message', async (postcode, city, message) => {
    const drawer = await openDrawer({ locationType: 'origin' });
    await drawer.type(POSTCODE, postcode);
    await drawer.type(CITY, city);
    await drawer.save();
    await expect.poll(drawer.errors).toContain(message);
    // With an empty city that field may complain too, so messages are counted only where a city
    // was typed.
    if (city) expect(drawer.errors()).toHaveLength(1);
    expect(drawer.close).not.toHaveBeenCalled();
  });

  it('refuses to save without a country, and takes a name that is typed in full', async () => {
    const drawer = await openDrawer();
    await drawer.save();
    // The place fields are hidden until a country is chosen and add no messages of their own, so
    // this is the only one.
    await expect.poll(drawer.errors).toEqual([MISSING]);
    await drawer.type(COUNTRY, 'Atlantis');
    await expect.poll(drawer.errors).toEqual(['register_invalidcountry']);
    // Typed in lower case and in full, without a tap on a suggestion. Once the field is left, the
    // labels of the place fields prove that the country was taken.
    await drawer.type(COUNTRY, 'mexico');
    drawer.leave();
    await expect.poll(drawer.labels).toEqual([COUNTRY, POSTCODE, CITY, 'newAddress_suburb', STATE]);

    await drawer.pickCountry('Qatar');
    await expect.poll(drawer.labels).toEqual([COUNTRY, CITY]);
    expect(drawer.close).not.toHaveBeenCalled();
  });

  it("takes a country's own script only where its settings say so", async () => {
    const drawer = await openDrawer();
    await drawer.pickCountry('Japan');
    await drawer.type(CITY, '東京');
    // The same text meets two rules. For Japan the characters pass and only the city is refused;
    // for France the characters themselves are.
    await expect.poll(drawer.errors).toEqual(['ulvo_errorMsgCity']);
    await drawer.pickCountry('France');
    await expect.poll(drawer.labels).toEqual([COUNTRY, POSTCODE, CITY]);
    await drawer.type(CITY, '東京');
    await expect.poll(drawer.errors).toEqual(['field_refusedCharacters']);
  });

  it('keeps the text when the verification fails, and tries again at the next save', async () => {
    const drawer = await openDrawer(EDIT, { faults: { 'rates/validatePostalLocation': 'error' } });
    await expect.poll(drawer.errors).toEqual(['common_serverError']);
    // Lifts the fault without touching a field, so the save can only succeed by asking the carrier
    // again.
    faults(drawer.carrier.state).clear();
    await drawer.save();
    expect(await drawer.saved()).toMatchObject({ fromCity: 'Berlin', fromSuburb: 'Mitte' });
  });

  it('drops a late answer about a text that has changed, and the hidden suburb of the former place', async () => {
    const late = Promise.withResolvers<object>();
    // The first call, about Berlin, gets a promise that the test holds back; later calls are
    // answered at once. This lets the answer about the former text be released last.
    const validate = vi.fn().mockReturnValueOnce(late.promise).mockReturnValue({ validPL: 'true', srvACd: 'HAM' });
    const drawer = await openDrawer(EDIT, { operations: { 'rates/validatePostalLocation': validate } });
    await vi.waitUntil(() => validate.mock.calls.length);
    await drawer.type(POSTCODE, '20095');
    await drawer.type(CITY, 'Hamburg');
    await drawer.save();
    // If this answer still counted, the place would be invalid and the service area BER. The empty
    // suburb below shows that Mitte left together with Berlin.
    late.resolve({ validPL: 'false', srvACd: 'BER' });

    expect(await drawer.saved()).toMatchObject({ fromCity: 'Hamburg', fromSuburb: '' });
    expect(drawer.globals.quoteReceiverSrvACd()).toBe('HAM');
  });

  it('fetches the package types of a new origin once', async () => {
    // For a destination, countryCode is the origin, and each pick asks for its package types. The
    // first pick finds DE new and syncs; the second finds it unchanged and doesn't.
    const drawer = await openDrawer({ countryCode: 'DE' });
    const sync = vi.spyOn(TestBed.inject(DataSyncService), 'adhocSync').mockResolvedValue();
    await drawer.pickCountry('France');
    await drawer.pickCountry('Spain');
    await expect.poll(drawer.labels).toContain(CITY);
    expect(sync.mock.calls).toEqual([['RATESPACKAGES', 'DE']]);
  });

  it('brings an edited place back when the change of its country is declined', async () => {
    const drawer = await openDrawer(EDIT);
    const errors: string[][] = [];
    // Holds the question open for 50 milliseconds and notes the messages shown meanwhile. The
    // single empty list expected below means one question, and no complaint about the fields while
    // it was open.
    drawer.confirm.mockImplementation(async () => {
      await new Promise((resolve) => setTimeout(resolve, 50));
      errors.push(drawer.errors());
      return false;
    });
    await drawer.pickCountry('France');
    await expect.poll(() => drawer.input(COUNTRY).value).toBe('Germany');
    expect(errors).toEqual([[]]);
    await drawer.save();
    // The postcode was never typed again, so it proves that the place outlived the attempt to
    // change its country.
    expect(await drawer.saved()).toMatchObject({ fromCountryCd: 'DE', frompostCode: '10115' });
  });

  it.each([
    ['Belgium', 'shipping_domSvcNotAvailable'],
    ['North Korea', 'clickflow_unsupportedcountries_title'],
    ['Syria', 'clickflow_paymentnotsupport_title'],
  ])('refuses %s where shipping is online only', async (name, title) => {
    const drawer = await openDrawer();
    // The setting for users without an account has to decide, as ONLINE has isAccountUser false;
    // the Y for account users must not let Belgium through. Belgium is domestic because it is also
    // the origin.
    drawer.globals.setGeneralSettings({ clickAllowDomesticShipmentNonAccount: 'N', clickAllowDomesticShipmentAccount: 'Y' });
    await drawer.pickCountry(name);
    // No country was in force before, so putting the former name back empties the field.
    await expect.poll(() => drawer.input(COUNTRY).value).toBe('');
    expect(drawer.alert.mock.calls.map(([header]) => header)).toEqual([title]);
  });

  it('keeps the place of its country when another one is refused', async () => {
    const drawer = await openDrawer();
    await drawer.pickCountry('Germany');
    await drawer.type(POSTCODE, '10115');
    await drawer.type(CITY, 'Berlin');
    await drawer.pickCountry('North Korea');
    // Only the country's name has to be put back; postcode and city stayed in the model while they
    // were hidden.
    await expect.poll(() => drawer.input(COUNTRY).value).toBe('Germany');
    await drawer.save();

    expect(await drawer.saved()).toMatchObject({ fromCountryCd: 'DE', frompostCode: '10115', fromCity: 'Berlin' });
  });

  it.each(['Belgium', 'Syria'])('takes %s where shipments can be handed in too', async (name) => {
    // Apart from the walk flow and its domestic setting, this is the situation in which both
    // countries are refused above.
    const drawer = await openDrawer({ getRatesConfig: { ...ONLINE, enabledWalkFlow: true } });
    drawer.globals.setGeneralSettings({ clickAllowDomesticShipmentNonAccount: 'N', walkAllowDomesticShipment: 'Y' });
    await drawer.pickCountry(name);
    await expect.poll(drawer.labels).toContain(CITY);
  });

  // When the lane messages fail, the sanctions are still told, and only the lane part of the
  // popover is left out.
  it.each<[CarrierOptions['faults'], boolean]>([
    [{ 'shipments/unSanctionCountry': 200 }, true],
    [{ 'shipments/laneAlertMessages': 'error' }, false],
  ])('tells of sanctions with %j', async (failing, isBrevantAlert) => {
    const drawer = await openDrawer({}, { faults: failing });
    await drawer.pickCountry('Iran');
    await expect.poll(() => drawer.popover.mock.calls).toMatchObject([['lanealert-popover', { isUNSanctionedCtry: true, isBrevantAlert }]]);
  });

  it('takes a destination of which nobody can tell anything', async () => {
    // Three requests fail and one gets no answer at all, so the test can only end if neither the
    // pick nor the save waits for that one.
    const drawer = await openDrawer(
      {},
      {
        faults: {
          'common/countrySettingsBySettingName': 'error',
          'shipments/shipmentPaymentBlockedCountrySettings': 'error',
          'shipments/unSanctionCountry': 'error',
          'shipments/laneAlertMessages': 'hang',
        },
      },
    );
    await drawer.pickCountry('Germany');
    await drawer.type(POSTCODE, '10115');
    await drawer.type(CITY, 'Berlin');
    await drawer.save();
    expect(await drawer.saved()).toMatchObject({ fromCity: 'Berlin' });
  });

  it('takes a place from the map once the change of country is agreed, with the state that the reference data knows', async () => {
    const drawer = await openDrawer(EDIT);
    await expect.poll(drawer.labels).toContain(POSTCODE);
    const map = await drawer.openMap();
    // Mitte is missing because the suburb is hidden for Germany, and hidden fields stay out of the
    // address for the map.
    expect(map.mapData.decodeAddress).toBe('Germany, 10115, Berlin');

    const chicago = { countryCode: 'us', postalCode: '60601', cityName: 'chicago', suburbanName: 'Loop' };
    // The confirm spy still says no, so the map stays as it is. After that the change is agreed:
    // ZZ names no known country and clears the map, while the last pick returns nothing, which
    // closes it.
    expect(await map.pick(chicago)).toBe('stay');
    drawer.confirm.mockResolvedValue(true);
    expect(await map.pick({ ...chicago, countryCode: 'ZZ' })).toBe('reset');
    expect(await map.pick(chicago)).toBeUndefined();
    await drawer.save();
    // The map gave "chicago" in lower case, a suburb and no state. The result has the spelling and
    // state of the reference data, and no suburb.
    expect(await drawer.saved()).toMatchObject({
      fromCountry: 'United States',
      fromCity: 'Chicago',
      fromSuburb: '',
      fromStateCd: 'IL',
      fromProvince: '',
    });
  });
});

describe('lane alert popover', () => {
  // In the first case the plain address becomes a link without its full stop. In the second the
  // tap hits an element inside the link. In the third an empty anchor stands beside the span and
  // must not be taken for a link around it.
  it.each([
    ['<p>See https://trevik.example/a?b=1&amp;c=2.</p>', 'a', 'https://trevik.example/a?b=1&c=2'],
    ['<a href="http://trevik.example/"><b>More</b></a>', 'b', 'http://trevik.example/'],
    ['<a></a><span>https://trevik.example/?b&amp;c</span>', 'div > span', 'https://trevik.example/?b&c'],
    ['<a href="javascript:alert(1)">More</a>', 'a', undefined],
    ['<a href="tel:123">Call</a>', 'a', undefined],
  ])('opens only web pages, once: %s', async (message, tapped, address) => {
    // The window never closes, so the first attempt is still running at the second click, which
    // then must open nothing.
    const open = vi.fn(() => ({ closed: new Promise(() => undefined) }));
    TestBed.configureTestingModule({ providers: [{ provide: InAppBrowser, useValue: { openLink: open } }] });
    await annsPhone();
    const fixture = TestBed.createComponent(LaneAlertPopoverPage);
    fixture.componentRef.setInput('isBrevantAlert', true);
    fixture.componentRef.setInput('brevantAlertDesc', [laneAlertCheckUrl(message)]);
    await fixture.whenStable();

    const link = fixture.nativeElement.querySelector(tapped);
    link.click();
    link.click();
    expect(open.mock.calls).toEqual(address ? [[address]] : []);
  });
});
