/*
 * Runs both map pages in a browser against a simulated carrier and test doubles for the maps, the
 * device and its media. `open` sets up the services, creates a page, waits until it stops loading
 * and returns helpers that type, press and confirm as a user would. Most checks go through
 * `confirm`, which reduces an outcome to one string: the street that the callback got or the
 * heading of the alert. The first group covers the address widget and the last the map picker,
 * with one test between them that runs on both.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { COUNTRIES } from '../../../../carrier/data/countries';
import { MAP_KEY, PLACES_KEY } from '../../../../carrier/data/country-settings';
import { faults } from '../../../../carrier/faults';
import { Globals } from '@app/core/globals/globals';
import { MapData } from '@app/core/records/map-address';
import { Unavailable } from '@app/platform/unavailable';
import { CacheService } from '@app/services/country/cache.service';
import { CountryDao } from '@app/storage/dao/country.dao';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { provideTestMaps, TestMaps } from '@app/testing/maps';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { MapInputs } from '@app/ui/navigation/screens/service-points.screens';
import { MapWidgetPage } from './map-widget.page';
import { NewMapPage } from './new-map.page';

/**
 * The points stand for the outcomes: Ghent is in the user's country, Bonn abroad, Beijing in a
 * country set as unsupported in `open`, and the last one has no address at all.
 */
const GHENT = { lat: 51.05, lng: 3.72 };
const BONN = { lat: 50.7372, lng: 7.0981 };
const BEIJING = { lat: 39.9042, lng: 116.4071 };
const AT_SEA = { lat: 54, lng: 3 };
const IN_GHENT: Partial<MapData> = { lat: GHENT.lat, lgtd: GHENT.lng };

interface Opening {
  page?: MapInputs['page'];
  mapData?: Partial<MapData>;
  /** A path of the carrier that fails. */
  failing?: string;
}

/** A map in a browser, for a user in Belgium who doesn't want the app to use the position. */
async function open(screen: Type<unknown>, { page = 'others', mapData = IN_GHENT, failing = '' }: Opening = {}) {
  const carrier = useCarrier({ faults: { [failing]: 'error' } });
  const [maps, media] = [new TestMaps(), new TestMedia()];
  // With the device's geocoder unavailable, look-ups show up as requests to the carrier, where
  // tests can count them or let them fail.
  media.geocoder.places = new Unavailable('geocoder');
  // The alert resolves at once, so code that waits for it goes on to reset or close without anyone
  // dismissing it.
  const [close, showAlert, callback] = [vi.fn(), vi.fn(async () => undefined), vi.fn<MapInputs['callback']>()];
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      provideTestDatabase(),
      provideTestMedia(media),
      provideTestMaps(maps),
      provideTranslateService(),
      { provide: AlertUtil, useValue: { showAlert, showAlertToast: vi.fn() } },
      { provide: Overlays, useValue: { close, popover: vi.fn() } },
      { provide: CountryDao, useValue: { getCountryList: async () => COUNTRIES, getPostCodeFormatCtryDetails: async () => [] } },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });
  // CN on this list is what makes Beijing a refused country.
  globals.setGeneralSettings({ addressWidgetApiKey: PLACES_KEY, googleMapApiKey: MAP_KEY, googleMapsUnsupportedCountries: 'CN' });
  // The countries must be loaded before the page is created, because its start already looks them
  // up.
  await TestBed.inject(CacheService).initCountryList();

  const fixture = TestBed.createComponent(screen);
  // The zeros stand for no known point in startOf, and a test's own mapData overrides them. An
  // empty mapData therefore opens where the user is, while IN_GHENT opens at a point.
  const inputs = { callback, page, mapData: { lat: 0, lgtd: 0, location: '', decodeAddress: '', ctryNm: 'Belgium', ...mapData } };
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const element = fixture.nativeElement as HTMLElement;

  const settled = () =>
    vi.waitFor(() => {
      // Each try renders first, as signals that changed since the last one don't show in the
      // element until then. The expectation throws while the page loads, which makes waitFor try
      // again.
      fixture.detectChanges();
      expect(element.querySelector('app-loading')).toBeNull();
    });
  // An aria-label goes before the text, and a part of the name is enough: "3000 Leuven" finds the
  // whole suggestion.
  const button = (name: string) =>
    [...element.querySelectorAll('button')].find((each) => (each.getAttribute('aria-label') ?? each.textContent).includes(name));
  const press = async (name: string) => {
    await settled();
    // A suggestion appears only after the typing pause and a request, hence the longer timeout.
    await vi.waitUntil(() => button(name), { timeout: 3000 }).then((found) => found.click());
    await settled();
  };
  const type = (text: string, field = element.querySelector('input')!) => {
    field.value = text;
    // Setting the value fires no event by itself, so the page would not notice the text.
    field.dispatchEvent(new Event('input'));
  };
  /** The street that the opener got, or the alert that was shown instead. */
  const confirm = async (name = 'rates_confirm') => {
    // Cleared first, so that the result comes from this press and not from an earlier one in the
    // same test.
    callback.mockClear();
    showAlert.mockClear();
    await press(name);
    // Undefined means that neither the callback nor an alert was called, for example when only a
    // toast was shown.
    return callback.mock.lastCall?.[0].addressLine1 ?? (showAlert.mock.lastCall as string[] | undefined)?.[0];
  };
  // The query parameters of each request to an operation, in the order in which they were sent.
  const sent = (operation: string) =>
    carrier.sent.filter(({ name }) => name.endsWith(`/${operation}`)).map(({ url }) => Object.fromEntries(url.searchParams));
  await settled();
  return { callback, carrier, close, confirm, element, maps, media, press, sent, settled, type };
}

describe('the address widget', () => {
  it('searches once the typing pauses, with one token up to the choice, and hands over what was chosen', async () => {
    const { callback, close, confirm, element, maps, press, sent, type } = await open(MapWidgetPage, { page: 'addLocation' });
    expect(maps.key).toBe(MAP_KEY);

    // Each text restarts the pause, so only "12 Mi" is searched.
    for (const text of ['12', '12 M', '12 Mi']) type(text);
    await vi.waitUntil(() => element.querySelector('app-card'));
    type('12 Mill Lane, 3');
    await press('3000 Leuven');
    expect(element.querySelector('img')!.src).toContain('green-pin');
    expect(await confirm()).toBe('12, Mill Lane');
    expect(callback.mock.lastCall![0]).toMatchObject({ postalCode: '3000', countryCode: 'BE', mapData: { lat: expect.closeTo(50.88, 1) } });
    expect(close).toHaveBeenCalled();

    type('Abbey');
    // Five texts were typed but three requests are expected: "12 Mi", "12 Mill Lane, 3" and
    // "Abbey".
    await vi.waitUntil(() => sent('autocomplete').length === 3);
    const [first, second, next] = sent('autocomplete');
    expect(first).toMatchObject({ q: '12 Mi', limit: '5', country: 'BE', sw: '51.05,3.72', forceUseULVO: 'false' });
    // The two searches and the detail of the choice share a token. The choice ends that session,
    // so the search for "Abbey" carries another one.
    expect([second, sent('detail')[0], next].map(({ sessionToken }) => sessionToken === first['sessionToken'])).toEqual([
      true,
      true,
      false,
    ]);
  });

  // The last column is what `confirm` returns. Bonn fails because DE isn't the user's BE, Beijing
  // because CN is unsupported, and the sea because the look-up finds nothing.
  it.each([
    ['at home', 'addLocation', GHENT, '32, Castle Road'],
    ['abroad, for an address of their own', 'addLocation', BONN, 'location_invalidAddress'],
    ['in a country without maps', 'others', BEIJING, 'location_addressNotAvailable'],
    ['where nothing is', 'others', AT_SEA, 'location_addressNotAvailable'],
  ] as const)('answers a user who drags the pin to a point %s', async (_, page, point, outcome) => {
    const { confirm, maps } = await open(MapWidgetPage, { page });

    maps.shown!.dragTo(point);

    expect(await confirm()).toBe(outcome);
  });

  it('hands over the address where the user is, not the one that was searched before', async () => {
    const { confirm, maps, media, press } = await open(MapWidgetPage);
    // Bonn is located first, so that Castle Road at the end can only come from the user's
    // position.
    maps.shown!.dragTo(BONN);
    media.position.here = { latitude: GHENT.lat, longitude: GHENT.lng };

    await press('map_myLocation');

    // The position arrives after the press has settled. Confirming before the map has moved could
    // still meet Bonn.
    await vi.waitFor(() => expect(maps.shown!.center()).toEqual(GHENT));
    expect(await confirm()).toBe('32, Castle Road');
  });

  it("doesn't hand over the former address after a drag whose look-up failed", async () => {
    const { carrier, confirm, element, maps, settled } = await open(MapWidgetPage);
    maps.shown!.dragTo(GHENT);
    await settled();

    // Set only after the look-up in Ghent has settled, so that there is a former address which
    // could wrongly be handed over.
    faults(carrier.state).set('/api/places/reverse-geocode', 'error');
    maps.shown!.dragTo(BONN);

    // A failed look-up leads to a toast, which `confirm` doesn't see, and the callback stays
    // uncalled.
    expect(await confirm()).toBeUndefined();
    expect(element.textContent).toContain('common_serverError');
  });

  it('names what a typed address lacks, and takes it once it is completed by hand', async () => {
    const { callback, confirm, element, press, settled, type } = await open(MapWidgetPage);
    // The text has no street number, so the address is located but not validated.
    type('Mill Lane, Bonn');
    element.querySelector('input')!.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter' }));
    await settled();
    expect(element.textContent).toContain('addressWidget_enterCompleteAddress newAddress_streetNumber');

    await press('addressWidget_edit');
    // The second field of the form takes the street number.
    type('7', element.querySelectorAll<HTMLInputElement>('form input')[1]);

    expect(await confirm('common_save')).toBe('7, Mill Lane');
    // On this page a typed address is looked up again, so a longitude within 0.05 of 7.1 is
    // expected instead of the 0 that the restricted page hands over.
    expect(callback.mock.lastCall![0]).toMatchObject({ countryCode: 'DE', mapData: { lgtd: expect.closeTo(7.1, 1) } });
  });

  it("takes no address of the user's own by hand until the map has validated one", async () => {
    const { confirm, maps, press } = await open(MapWidgetPage, { page: 'addLocation' });
    await press('addressWidget_edit');
    // Nothing is validated yet, so the form is refused although the country is the user's own.
    expect(await confirm('common_save')).toBe('location_addressNotAvailable');

    maps.shown!.dragTo(GHENT);
    // The refusal has closed the form, so it must be opened again. By now it holds the parts of
    // the address in Ghent.
    await press('addressWidget_edit');
    expect(await confirm('common_save')).toBe('32, Castle Road');
  });

  it.each([
    ['reset', ''],
    ['stay', '32 Castle Road, 9000 Ghent, Belgium'],
  ] as const)('stays open when the opener answers "%s"', async (answer, searchText) => {
    // In both cases the page stays open. What differs is the search text: "reset" empties it and
    // "stay" keeps the located address.
    const { callback, close, confirm, element, maps } = await open(MapWidgetPage);
    callback.mockResolvedValue(answer);
    maps.shown!.dragTo(GHENT);

    await confirm();

    expect(close).not.toHaveBeenCalled();
    expect(element.querySelector('input')!.value).toBe(searchText);
  });

  // The last column lists the geocode requests in order. "Xyz" finds nothing, so a second request
  // asks for the country, postcode and city.
  it.each<[string, Partial<MapData>, string[]]>([
    ['fewer parts of an unknown address', { decodeAddress: 'Xyz', postCd: '3000', city: 'Leuven' }, ['Xyz', 'Belgium, 3000, Leuven']],
    ["the user's country without a position", {}, ['BELGIUM']],
  ])('opens at %s', async (_, mapData, asked) => {
    const { maps, sent } = await open(MapWidgetPage, { mapData });

    expect(sent('geocode').map(({ address }) => address)).toEqual(asked);
    expect(maps.shown).toBeDefined();
  });

  it("offers to try again when the map's key can't be had", async () => {
    const { carrier, maps, press } = await open(MapWidgetPage, { failing: '/api/places/google/key' });
    expect(maps.shown).toBeUndefined();

    // With the fault gone, the same page can load the key, and the retry opens at the point it was
    // first given.
    faults(carrier.state).clear();
    await press('common_tryAgain');

    expect(maps.shown?.center()).toEqual(GHENT);
  });
});

it.each([
  ['widget', MapWidgetPage, '12 Mill Lane, 3000 Leuven', '12, Mill Lane'],
  ['picker', NewMapPage, '8 Canal Street, 2000 Antwerp', '8, Canal Street'],
])('the %s hands over what was typed last, not the address where it stood', async (_, screen, text, street) => {
  const { confirm, maps, settled, type } = await open(screen);
  // The widget gets an address in Ghent to be replaced. The picker opens there without a text and
  // so has no address yet.
  if (screen === MapWidgetPage) maps.shown!.dragTo(GHENT);
  await settled();
  type(text);
  expect(await confirm()).toBe(street);
});

describe('the map picker', () => {
  // The picker starts with a decoded address in Leuven. The case at sea thus also shows that a tap
  // which finds nothing doesn't leave Rose Lane to be confirmed.
  it.each([
    ['at home', 'addLocation', GHENT, '32, Castle Road'],
    ['abroad, for an address of their own', 'addLocation', BONN, 'location_invalidAddress'],
    ['in a country without maps', 'others', BEIJING, 'location_addressNotAvailable'],
    ['where nothing is, after an address was shown', 'others', AT_SEA, 'location_addressNotAvailable'],
  ] as const)('answers a user who taps a point %s', async (_, page, point, outcome) => {
    const { confirm, maps } = await open(NewMapPage, { page, mapData: { decodeAddress: '5 Rose Lane, Leuven' } });

    maps.shown!.tap!(point);

    expect(await confirm()).toBe(outcome);
  });

  it('hands over a suggestion once it is decoded, and nothing for a text with an emoji', async () => {
    const { callback, close, confirm, press, type } = await open(NewMapPage, { page: 'addLocation' });
    type('8 Canal Street, 20');
    await press('2000 Antwerp');

    expect(await confirm()).toBe('8, Canal Street');
    expect(callback.mock.lastCall![0].mapData).toMatchObject({ location: '8, Canal Street, Antwerp, 2000', lat: expect.closeTo(51.2, 1) });
    expect(close).toHaveBeenCalled();

    // An emoji drops the decoded address and stops the search on confirming. With no address left,
    // the restricted page shows its alert about the country.
    type('Antwerp 🏠');
    expect(await confirm()).toBe('location_invalidAddress');
  });

  it("starts in the user's country without leave to use the position, and finds the user once the system allows it", async () => {
    const { confirm, element, media, press } = await open(NewMapPage, { mapData: {} });
    // Without a point, an address or a position, the picker searches for the country's name, which
    // the test data places in Brussels.
    expect(element.querySelector('input')!.value).toContain('Brussels');

    media.position.here = { latitude: GHENT.lat, longitude: GHENT.lng };
    await press('map_myLocation');

    // Waiting for the text matters: it changes only when the new point is decoded, and until then
    // there is no address in Ghent to confirm.
    await vi.waitFor(() => expect(element.querySelector('input')!.value).toContain('Ghent'));
    expect(await confirm()).toBe('32, Castle Road');
  });
});
