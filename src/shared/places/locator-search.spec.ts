/*
 * Checks the address that the locator is opened with, for the ways "page", "drawer" and "window".
 * `setUp` fakes the carrier's backend, the position and the stored addresses, and each test then
 * reads the finished address, the kept answers or the requests sent.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CarrierOptions } from '../../../carrier/carrier';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { ServicePointLocatorParams } from '@app/core/records/service-point-locator-params';
import { POSITION_TIMED_OUT } from '@app/platform/position';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { Overlays } from '@app/ui/navigation/overlays';
import { LocatorSearch } from './locator-search';

const HOME = { isDefault: 'Y', ctryCd: 'BE', ctyNm: 'Leuven', postCd: '3000' };
/**
 * Its country differs from the user's, so a test can tell whose settings are asked for.
 */
const SHIPMENT: ServicePointLocatorParams = { page: 'ShipmentCreationDropOff', shipmentType: 'WalkFlow', countryCd: 'DE', cityNm: 'Bonn' };

/** A user who lives in Leuven, is in Ghent, and allows the app to use the position. */
function setUp(options: CarrierOptions = {}) {
  const carrier = useCarrier(options);
  const media = new TestMedia();
  media.position.here = { latitude: 51.05, longitude: 3.72 };
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      provideTestDatabase(),
      provideTestMedia(media),
      provideTranslateService(),
      { provide: Overlays, useValue: { popover: async () => 'allow' } },
      { provide: UserAddressDao, useValue: { getUserAddress: async () => [HOME, { ...HOME, isDefault: 'N', postCd: '8000' }] } },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });
  return { carrier, globals, media, search: TestBed.inject(LocatorSearch) };
}

describe("the locator's search", () => {
  // The first search succeeds and leaves a position that could be reused by mistake. The second
  // times out, and the pair of "&" in its address shows that nothing stands where the coordinates
  // were.
  it("goes on at the default address after one retry, and doesn't use the position of the time before", async () => {
    const { media, search } = setUp();
    expect(await search.addressFor('page', {})).toContain('&latitude=51.05&longitude=3.72&u=');

    Object.assign(media.position, { here: new Failure(POSITION_TIMED_OUT), canAskForAccuracy: true });
    // Set after the first search, so the two reads counted are the failed attempt and its one
    // retry.
    const reads = vi.spyOn(media.position, 'current');

    expect(await search.addressFor('page', {})).toMatch(/&&countryCode=BE&address=Leuven&zipcode=3000&u=$/);
    expect(reads).toHaveBeenCalledTimes(2);
  });

  // The drawer's consent must not count for the other key, which still stands at asking.
  it("remembers the drawer's answer under its own key, and leaves the position out of its address", async () => {
    const { globals, search } = setUp();

    expect(await search.addressFor('drawer', SHIPMENT)).not.toContain('latitude');
    expect(await globals.initLocationAccessDisplaySCLOKRA()).toBe('ALLOWEDACCESS');
    expect(await globals.initLocationAccessDisplayLOKRA()).toBe('REQUESTACCESS');
  });

  // The counts pin how many settings each way requests, so adding or removing a setting name means
  // changing them here. The settings request has to be the first one sent.
  it.each([
    ['window', 18],
    ['page', 12],
    ['drawer', 17],
  ] as const)("asks for the settings of the shipment's country that a %s needs", async (way, count) => {
    const { carrier, search } = setUp();

    await search.addressFor(way, SHIPMENT);

    const { countryCode, settingNames } = carrier.sent[0].body!.data;
    expect([countryCode, (settingNames as string[]).length]).toEqual(['DE', count]);
  });

  // The kept value "1,2" is set in both cases. An empty reply is still an answer, so the default
  // "82,74" wins over it; only a failed request falls back to what was kept.
  it.each<[string, CarrierOptions, string]>([
    ['the default for a setting that the country lacks', { operations: { 'common/countrySettingsBySettingName': () => [] } }, '82,74'],
    ["the kept setting when the backend can't be asked", { faults: { 'common/countrySettingsBySettingName': 'error' } }, '1,2'],
  ])('takes %s', async (_, options, capabilities) => {
    const { globals, search } = setUp(options);
    globals.setGeneralSettings({ servicePointLocatorCapabilityNonLabelfreeNonAccountWalkFlow: '1,2' });

    expect(await search.addressFor('drawer', SHIPMENT)).toContain(`&capability=${capabilities}&`);
  });
});
