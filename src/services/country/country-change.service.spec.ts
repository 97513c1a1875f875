import { TestBed } from '@angular/core/testing';
import { Channel } from '@app/core/channel-values/channel-values';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { CommonService } from './common.service';
import { CountryChangeService } from './country-change.service';
import { LabelsService } from './labels.service';
import { SecurityService } from '@app/services/session/security.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UserLanguageService } from './user-language.service';

const LANGUAGES: Record<string, string[]> = { BE: ['nl', 'fr', 'en'], DE: ['de', 'en'], JP: ['ja'] };

const CHANNELS = {
  country: AppConstants.EVENT_COUNTRY_CHANGE,
  stopTokens: AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP,
  home: AppConstants.EVENT_SLIDETOHOME,
  dashboard: AppConstants.EVENT_RELOADDASHBOARD,
  labels: AppConstants.EVENT_CHANGE_LABEL,
  servicePoints: AppConstants.SERVICE_POINT_RELOAD,
  synced: AppConstants.EVENT_SYNCH_COMPLETE,
  chat: AppConstants.CHAT_BUTTON_INITIALIZE,
  theme: AppConstants.EVENT_SET_APP_THEME,
};

describe('a move to another country or language', () => {
  /** A guest in Germany who reads German, unless the device knows better. The languages of a country and the labels of a language in `held` come when they are let go. */
  async function setUp(device = new TestDevice()) {
    const held = new Map<string, PromiseWithResolvers<void>>();
    const network = { online: true, hasLabels: false };
    const sync = {
      syncSupportedLanguages: async (countryCd: string) => {
        await held.get(countryCd)?.promise;
        if (!network.online) throw new Error('offline');
        return LANGUAGES[countryCd].map((code, index) => ({ code, countryCd, isDefault: index ? 'N' : 'y' }));
      },
      syncCountryChange: async () => network.online,
      fetchMissing: async () => network.online,
      syncLanguageChange: async () => undefined,
    };
    const initLanguageJsonList = async (code: string) => {
      await held.get(code)?.promise;
      if (code === 'ja' && !network.hasLabels) throw new Error('no labels');
    };
    TestBed.configureTestingModule({
      providers: [
        provideTestDevice(device),
        { provide: DataSyncService, useValue: sync },
        { provide: LabelsService, useValue: { initLanguageJsonList } },
      ],
    });
    const globals = TestBed.inject(Globals);
    await globals.initGlobals();
    if (!globals.countryCd()) globals.setUser({ userCountryCd: 'DE', userLanguageCode: 'de' });
    const heard: string[] = [];
    for (const [name, channel] of Object.entries(CHANNELS))
      TestBed.inject(Events).subscribe(channel as Channel, (...values: unknown[]) => heard.push([name, ...values].join(' ')));
    return { change: TestBed.inject(CountryChangeService), globals, heard, held, network, language: TestBed.inject(UserLanguageService) };
  }

  it('leaves the language as it is when only the list of languages had to be fetched', async () => {
    const { globals, language } = await setUp();
    globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });
    expect((await language.getLanguages()).map(({ code }) => code)).toEqual(LANGUAGES['BE']);
    expect(globals.currentUser().userLanguageCode).toBe('en');
  });

  it('begins with the default language of the country, wherever it stands in its list', async () => {
    const { globals, language } = await setUp();
    globals.setUser({ userCountryCd: 'BE', userLanguageCode: undefined });
    const kept = ['nl', 'fr'].map(
      (code) => ({ _id: code, countryCd: 'BE', code, isDefault: code === 'fr' ? 'Y' : 'N' }) as SupportedLanguage,
    );
    vi.spyOn(TestBed.inject(CommonService), 'getSupportedLanguagesOffline').mockResolvedValue(kept);
    await language.getLanguages();
    await vi.waitFor(() => expect(globals.currentUser().userLanguageCode).toBe('fr'));
  });

  it('is told to all parts of the app in a fixed order, and what the former country let a guest do is over', async () => {
    const { change, globals, heard } = await setUp();
    const security = TestBed.inject(SecurityService);
    security.keepTokens({ access_token: 'proof', refresh_token: 'more' });

    await change.changeCountry('BE');

    expect(heard).toEqual([
      'country be',
      'stopTokens',
      'home',
      'dashboard',
      'labels nl',
      'servicePoints',
      'synced FEATURES',
      'chat',
      'labels nl',
      'theme',
    ]);
    expect(security.secureData()).toMatchObject({ accessToken: null, refreshToken: null });
    expect(globals.currentUser()).toMatchObject({ userCountryCd: 'BE', userLanguageCode: 'nl' });
  });

  it('ends in the last country that was picked, however late the replies for the others come', async () => {
    const { change, globals, heard, held } = await setUp();
    held.set('BE', Promise.withResolvers());

    const first = change.changeCountry('BE');
    await change.changeCountry('DE');
    held.get('BE')?.resolve();
    await first;

    expect(globals.currentUser()).toMatchObject({ userCountryCd: 'DE', userLanguageCode: 'de' });
    expect(heard.filter((event) => event === 'theme')).toHaveLength(1);
  });

  it('is finished when the network is back, once', async () => {
    const { change, globals, heard, network } = await setUp();
    network.online = false;
    await change.changeCountry('BE');
    expect(globals.currentUser()).toMatchObject({ userCountryCd: 'BE', userLanguageCode: 'de' });

    network.online = true;
    for (let times = 0; times < 2; times++) TestBed.inject(Events).publish(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS);
    await vi.waitFor(() => expect(heard.filter((event) => event === 'theme')).toHaveLength(2));
    expect(globals.currentUser().userLanguageCode).toBe('nl');
  });

  it.each([
    ['the languages of the country did not come', 'BE', 'nl'],
    ['the labels of its language did not come', 'JP', 'ja'],
  ])('is finished by the next start when %s', async (_, country, language) => {
    const device = new TestDevice();
    const offline = await setUp(device);
    offline.network.online = country === 'JP';
    await offline.change.changeCountry(country);
    expect(offline.globals.currentUser().userLanguageCode).not.toBe(language);
    TestBed.resetTestingModule();

    const { change, globals, language: languages, network } = await setUp(device);
    network.hasLabels = true;
    await languages.speakWanted();
    await change.finishMove();
    expect(globals.currentUser()).toMatchObject({ userCountryCd: country, userLanguageCode: language });
    expect([globals.currentUser().unfinishedMove, globals.currentUser().wantedLanguageCode]).toEqual([undefined, undefined]);
  });

  it('is not held up by who asks for the language of now', async () => {
    const { change, globals, held, language } = await setUp();
    held.set('nl', Promise.withResolvers());
    const move = change.changeCountry('BE');
    await vi.waitFor(() => expect(globals.currentUser().wantedLanguageCode).toBe('nl'));
    const again = language.setLanguage('de');
    held.get('nl')?.resolve();
    await Promise.all([move, again]);
    expect(globals.currentUser().userLanguageCode).toBe('nl');
  });

  it('leaves the language alone that the user has picked before the network is back', async () => {
    const { change, globals, language, network } = await setUp();
    network.online = false;
    await change.changeCountry('BE');
    await language.changeLanguage('fr');

    network.online = true;
    await change.finishMove();
    expect(globals.currentUser()).toMatchObject({ userLanguageCode: 'fr', unfinishedMove: undefined });
  });

  it('keeps the language that the user picks while those of the country are on their way', async () => {
    const { change, globals, held, language } = await setUp();
    held.set('BE', Promise.withResolvers()).set('fr', Promise.withResolvers());

    const move = change.changeCountry('BE');
    const pick = language.changeLanguage('fr');
    held.get('BE')?.resolve();
    await move;
    held.get('fr')?.resolve();
    await pick;

    expect(globals.currentUser().userLanguageCode).toBe('fr');
  });

  it('ends on English everywhere until the labels of a language can be had', async () => {
    const { change, globals, heard, network } = await setUp();

    await change.changeCountry('JP');

    expect(globals.currentUser().userLanguageCode).toBe('en');
    expect(heard.filter((event) => event.startsWith('labels'))).toEqual(['labels en', 'labels en']);

    network.hasLabels = true;
    TestBed.inject(Events).publish(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS);
    await vi.waitFor(() => expect(globals.currentUser().userLanguageCode).toBe('ja'));
  });
});
