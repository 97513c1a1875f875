import { TestBed } from '@angular/core/testing';
import { EVENT_TRIGGER_ONLINE_EVENTS } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { CommonService } from '@app/services/country/common.service';
import { UserLanguageService } from '@app/services/country/user-language.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { provideTestMedia } from '@app/testing/device-media';
import { Overlays } from '@app/ui/navigation/overlays';
import { FirstCountry } from './first-country';

it.each([
  ['be', ['BE'], ['BE'], 'BE'],
  ['is', ['IS'], ['IS', 'AT'], 'AT'],
  [undefined, [], ['AT'], 'AT'],
])(
  'a SIM card of "%s" is enough to ask for %j before the served countries are known, in all for %j',
  async (sim, guessed, all, country) => {
    const device = new TestDevice();
    device.info.sim = sim;
    const asked: string[] = [];
    const popover = vi.fn(async () => undefined);
    const fetchLanguages = async (countryCd: string) => {
      asked.push(countryCd);
      TestBed.inject(Globals).setUser({ userLanguageCode: `language of ${countryCd}` });
    };
    const getHideShowTNCContrySettings = async (countryCd: string) => {
      if (countryCd === 'IS') TestBed.inject(Globals).setGeneralSettings({ hideTermsNCondition: 'Y' });
    };
    const served = Promise.withResolvers<object[]>();
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(device),
        provideTestMedia(),
        {
          provide: CommonService,
          useValue: { getHideShowTNCContrySettings, getSupportedCountriesOffline: () => served.promise },
        },
        { provide: Overlays, useValue: { popover } },
        { provide: UserLanguageService, useValue: { fetchLanguages } },
      ],
    });
    const first = TestBed.inject(FirstCountry);

    await first.guess();
    expect(asked).toEqual(guessed);
    expect(popover).not.toHaveBeenCalled();

    served.resolve(['AT', 'BE'].map((CtryCd) => ({ CtryCd, CtryNm: CtryCd })));
    await first.find();
    expect(asked).toEqual(all);
    expect(TestBed.inject(Globals).currentUser()).toMatchObject({ userCountryCd: country, userLanguageCode: `language of ${country}` });
    expect(TestBed.inject(Globals).generalSettings().hideTermsNCondition).not.toBe('Y');
  },
);

it('a wrong guess whose languages fail late leaves nothing to do', async () => {
  const late = Promise.withResolvers<never>();
  const device = new TestDevice();
  device.info.sim = 'is';
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      provideTestMedia(),
      {
        provide: CommonService,
        useValue: { getHideShowTNCContrySettings: vi.fn(), getSupportedCountriesOffline: async () => [{ CtryCd: 'AT' }] },
      },
      { provide: Overlays, useValue: { popover: vi.fn() } },
      { provide: UserLanguageService, useValue: { fetchLanguages: async (country: string) => (country === 'IS' ? late.promise : []) } },
    ],
  });
  const first = TestBed.inject(FirstCountry);
  await first.guess();
  await first.find();
  late.reject(new Error('no network'));
  await new Promise((done) => setTimeout(done));
  expect(TestBed.inject(Globals).currentUser().unfinishedMove).toBeUndefined();
});

it('the languages of the first country are asked for again when they did not come', async () => {
  const fetchLanguages = vi
    .fn()
    .mockRejectedValueOnce(new Error('no network'))
    .mockResolvedValue([{ code: 'de' }]);
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      provideTestMedia(),
      {
        provide: CommonService,
        useValue: { getHideShowTNCContrySettings: vi.fn(), getSupportedCountriesOffline: async () => [{ CtryCd: 'AT' }] },
      },
      { provide: DataSyncService, useValue: { syncCountryChange: async () => true } },
      { provide: Overlays, useValue: { popover: vi.fn() } },
      { provide: UserLanguageService, useValue: { fetchLanguages } },
    ],
  });
  await expect(TestBed.inject(FirstCountry).find()).rejects.toThrow();

  TestBed.inject(Events).publish(EVENT_TRIGGER_ONLINE_EVENTS);
  await vi.waitFor(() => expect(TestBed.inject(Globals).currentUser().unfinishedMove).toBeUndefined());
  expect(fetchLanguages.mock.calls).toEqual([['AT'], ['AT']]);
});
