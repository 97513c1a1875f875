import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';
import { Failure } from '@app/core/failure';
import { CommonService } from '@app/services/country/common.service';
import { GenericService } from '@app/services/country/generic.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia, TestMedia } from '@app/testing/device-media';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CountryDetection } from './country-detection';
import { Maintenance } from './maintenance';

const GHENT = { latitude: 51.05, longitude: 3.72 };

interface Phone {
  sim?: string;
  place?: string;
  supported?: string[];
  isAllowed?: boolean;
}

function setUp({ sim, place, supported = ['AT', 'BE'], isAllowed = true }: Phone, notice?: Partial<MaintenanceNotice>) {
  const device = new TestDevice();
  device.info.sim = sim;
  const media = new TestMedia();
  media.access.allowed.location = false; // the system asks when the position is read
  if (place) media.position.here = GHENT;
  media.geocoder.places = place ? [{ ...GHENT, countryCode: place }] : new Failure('unavailable');
  const popover = vi.fn(async () => (isAllowed ? 'allow' : undefined));
  const countries = supported.map((CtryCd) => ({ CtryCd, CtryNm: CtryCd }));
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      provideTestMedia(media),
      { provide: Overlays, useValue: { popover } },
      { provide: Navigator, useValue: {} },
      {
        provide: CommonService,
        useValue: { getSupportedCountriesOffline: async () => countries, getSupportedCountriesOnline: async () => [] },
      },
      { provide: GenericService, useValue: { getServerMaintenanceListOnline: async () => notice } },
    ],
  });
  return { globals: TestBed.inject(Globals), popover };
}

describe('the country of a new user', () => {
  it.each<[string, Phone, string]>([
    ['that of the SIM card', { sim: 'be', place: 'at' }, 'BE'],
    ['that where the phone is', { place: 'be' }, 'BE'],
    ['the first one served, where the app is not offered', { sim: 'is' }, 'AT'],
    ['the first one served, when nobody may know the place', { place: 'be', isAllowed: false }, 'AT'],
    ['the detected one, while the served ones are unknown', { sim: 'fr', supported: [] }, 'FR'],
  ])('is %s', async (_, phone, country) => {
    const { globals } = setUp(phone);
    expect(await TestBed.inject(CountryDetection).readSIMInfo()).toBe(country);
    expect(globals.currentUser().userCountryCd).toBe(country);
  });

  it('is asked for once', async () => {
    const { popover } = setUp({ place: 'be' }, { countryCd: 'be' });
    expect(await TestBed.inject(Maintenance).checkServerMaintainStatus()).toBeDefined();
    await TestBed.inject(CountryDetection).readSIMInfo();
    expect(popover).toHaveBeenCalledTimes(1);
  });
});

describe('an outage', () => {
  it.each([
    ['ALL', undefined, {}, true],
    ['all', 'BE', {}, false],
    ['be', 'BE', {}, true],
    ['DE', 'BE', { sim: 'de' }, false],
    ['de', undefined, { sim: 'de' }, true],
    ['AT', undefined, { sim: 'fr', supported: [] }, false],
    ['DE', undefined, { isAllowed: false, supported: [] }, false],
    [undefined, 'BE', {}, false],
  ])('for %s concerns a user of %s on %o: %s', async (countryCd, userCountryCd, phone, concerned) => {
    const { globals } = setUp(phone, { countryCd });
    if (userCountryCd) globals.setUser({ userCountryCd });
    expect(!!(await TestBed.inject(Maintenance).checkServerMaintainStatus())).toBe(concerned);
  });
});
