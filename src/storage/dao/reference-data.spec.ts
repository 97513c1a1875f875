/*
 * Tests the DAOs for reference data against a test database that gets its tables before each test.
 * Most tests save a list, often twice, and read it back, to pin down what a new save replaces,
 * what it leaves alone and in which order rows return. Globals is replaced by an object that has
 * nothing but the current user, so a DAO that needs more of it can't be tested here as it stands.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { CountryCurrencyGroup } from '@app/core/records/currency';
import { Package } from '@app/core/records/package';
import { provideTestDatabase } from '@app/testing/database';
import { PERIODIC_CLAUSE, STARTUP_CLAUSE } from '../db-schema';
import { ContactUsDao, ContactUsEntry } from './contact-us.dao';
import { AddressSettingsDao } from './address-settings.dao';
import { CountryDao } from './country.dao';
import { CurrencyDao } from './currency.dao';
import { FeatureDao } from './feature.dao';
import { InfoAlertsDao } from './info-alerts.dao';
import { InitDao } from './init.dao';
import { LanguageJsonDao } from './language-json.dao';
import { LegalsDao } from './legals.dao';
import { PackageDao } from './package.dao';
import { ServicePointDao } from './service-point.dao';
import { SyncConfigDao } from './sync-config.dao';

/**
 * Shared by all tests and not reset between them: the legal document cases change it, and their
 * last language stays for the tests that follow.
 */
const user = signal({ userCountryCd: 'BE', userLanguageCode: 'fr' });

beforeEach(async () => {
  TestBed.configureTestingModule({ providers: [provideTestDatabase(), { provide: Globals, useValue: { currentUser: user } }] });
  await TestBed.inject(InitDao).createTables();
});

describe('countries and currencies', () => {
  it('replaces a list whole, and keeps the old one when the new one can not be stored', async () => {
    const dao = TestBed.inject(CountryDao);
    await dao.saveOrUpdateCountries([
      { CtryCd: 'BE', CtryNm: 'BELGIUM' },
      { CtryCd: 'AN', CtryNm: 'NETHERLANDS ANTILLES' },
    ]);
    // 'AN' isn't in this list, so it has to be gone afterwards.
    await dao.saveOrUpdateCountries([{ CtryCd: 'BE', CtryNm: 'BELGIUM', cmsName: 'Belgium' }]);

    // A function can't be stored as a column value, so this row makes the save fail. The cast gets
    // it past the type check.
    const unstorable = { CtryCd: 'FR', CtryNm: (() => 'FRANCE') as unknown as string };
    await expect(dao.saveOrUpdateCountries([{ CtryCd: 'DE', CtryNm: 'GERMANY' }, unstorable])).rejects.toMatchObject({ code: 'failed' });

    // The list of the second save is still whole, and 'DE' is missing although that row could be
    // stored: a failed save must undo its delete and its inserts alike.
    expect(await dao.getCountryList()).toEqual([{ CtryCd: 'BE', CtryNm: 'BELGIUM', cmsName: 'Belgium' }]);
    // An unknown country gives an empty object, not undefined.
    expect(await dao.getCountryDetails('AN')).toEqual({});
  });

  // A group is identified by its country and type together. Saving the default of 'BG' again turns
  // BGN into EUR there, but must not touch the available currencies of 'BG' or the default of
  // 'CH'.
  it('replaces the currency groups that have changed, and leaves all others', async () => {
    const dao = TestBed.inject(CurrencyDao);
    const group = (countryCd: string, type: CountryCurrencyGroup['type'], value: string): CountryCurrencyGroup => ({
      countryCd,
      type,
      currencies: [{ label: value, value }],
    });
    const others = [group('BG', 'declared.available', 'BGN'), group('CH', 'declared.default', 'CHF')];
    await dao.saveOrUpdateCountryCurrencies([group('BG', 'declared.default', 'BGN'), ...others]);
    await dao.saveOrUpdateCountryCurrencies([group('BG', 'declared.default', 'EUR')]);

    expect(await dao.getCountryCurrencies('BG')).toEqual([others[0], group('BG', 'declared.default', 'EUR')]);
    expect(await dao.getCountryCurrencies('CH')).toEqual([others[1]]);
  });
});

describe('package types', () => {
  // A type that is offered, has a fixed size and is titled in English and French, unless a test
  // says otherwise.
  const type = (countryCd: string, packageTyCd: string, others: Partial<Package> = {}): Partial<Package> => ({
    countryCd,
    packageTyCd,
    box_title: { en: `${packageTyCd} box`, fr: `Boîte ${packageTyCd}` },
    active: 'Y',
    customizable: 'N',
    metric: { weight: '0.50' } as Package['metric'],
    ...others,
  });
  const codes = (types: Package[]) => types.map(({ packageTyCd }) => packageTyCd);

  it('keeps those of one country while another is saved', async () => {
    const dao = TestBed.inject(PackageDao);
    await dao.saveOrUpdatePackages([type('BE', 'S'), type('BE', 'M')], 'BE');
    await dao.saveOrUpdatePackages([type('FR', 'S'), type('FR', 'M'), type('FR', 'L')], 'FR');
    // Drops 'S' of BE, which isn't in the new list, while the three types of FR must stay.
    await dao.saveOrUpdatePackages([type('BE', 'M'), type('BE', 'XL')], 'BE');

    const all = [...(await dao.selectPackages('BE', 'en')), ...(await dao.selectPackages('FR', 'en'))];
    expect(codes(all)).toEqual(['M', 'XL', 'S', 'M', 'L']);
    // The ids come from the database, so types of different countries never share one: 2 for BE
    // and 3 for FR make 5.
    expect(new Set(all.map(({ id }) => id)).size).toBe(5);
  });

  it("lists what is offered, the user's own packaging first, in the user's language", async () => {
    const dao = TestBed.inject(PackageDao);
    // 'OWN' is saved last but has to come first, and the inactive 'OLD' must not appear.
    await dao.saveOrUpdatePackages(
      [type('BE', 'S', { label: 'Small' }), type('BE', 'OLD', { active: 'N' }), type('BE', 'OWN', { customizable: 'Y' })],
      'BE',
    );

    // The language in capitals still finds the title stored under 'fr'. For 'S' the label takes
    // the place of that title.
    expect(await dao.selectPackages('BE', 'FR')).toEqual([
      expect.objectContaining({ packageTyCd: 'OWN', box_title_locale: 'Boîte OWN', metric: { weight: '0.50' }, pieces: '1' }),
      expect.objectContaining({ packageTyCd: 'S', box_title_locale: 'Small' }),
    ]);
    expect(codes(await dao.selectPackages('BE', 'fr', 'Y'))).toEqual(['OWN']);
    expect(codes(await dao.getPackageFilterTyCd('BE', 'fr', 'S'))).toEqual(['S']);
    // The code is bound as a value, so its quotes are compared like other characters, and no type
    // has such a code.
    expect(await dao.getPackageFilterTyCd('BE', 'fr', `S' OR '1'='1`)).toEqual([]);
  });
});

describe('what the backend orders by number', () => {
  // Sorted as text these would give 1, 10, 2, and in the order of saving 10, 2, 1, so only a
  // numeric sort passes.
  const numbers = ['10', '2', '1'];

  it('is read in that order', async () => {
    const contacts = TestBed.inject(ContactUsDao);
    await contacts.replaceAll(numbers.map((seq) => ({ _id: seq, seq, countryCd: 'BE', category: seq, phoneNumbers: [], emails: [] })));
    const legals = TestBed.inject(LegalsDao);
    // Each document gets a type of its own, since a query returns one document for each type. They
    // have no text, so they are asked for with false below.
    await legals.saveOrUpdate(numbers.map((seq) => ({ _id: seq, seq, countryCd: 'BE', languageCd: 'fr', type: seq })));
    const alerts = TestBed.inject(InfoAlertsDao);
    await alerts.saveOrUpdate(numbers.map((seq) => ({ message: 'Strike', seq })));

    for (const found of [
      await contacts.getContactUsDetails('BE'),
      await legals.getLegalsDetails(false),
      await alerts.getSortedInfoAlerts(),
    ]) {
      expect(found.map(({ seq }) => seq)).toEqual(['1', '2', '10']);
    }
  });
});

describe('legal documents', () => {
  // Each case gives the user's language, the stored documents as country and language, and the one
  // to pick. The country outranks the language: a French user in BE gets BE-en rather than ALL-fr.
  // FR-fr belongs to another country, and BE-nl is neither in the user's language nor in English,
  // so both are passed over.
  it.each([
    ['fr', ['BE-fr', 'BE-en', 'ALL-fr', 'ALL-en'], 'BE-fr'],
    ['fr', ['ALL-en', 'ALL-fr', 'BE-en'], 'BE-en'],
    ['fr', ['ALL-en', 'ALL-fr', 'FR-fr'], 'ALL-fr'],
    ['fr', ['ALL-en', 'BE-nl'], 'ALL-en'],
    ['en', ['ALL-en', 'BE-en'], 'BE-en'],
  ])('in %s, of %j picks %s', async (userLanguageCode, stored, picked) => {
    // The DAO reads the user at the time of the query, so this has to precede it.
    user.set({ userCountryCd: 'BE', userLanguageCode });
    const dao = TestBed.inject(LegalsDao);
    await dao.saveOrUpdate(
      stored.map((_id, index) => {
        const [countryCd, languageCd] = _id.split('-');
        // The type alternates between two spellings. As a single pick is expected, they have to
        // count as one type; otherwise a second document would come back.
        return { _id, countryCd, languageCd, type: index % 2 ? 'TU' : 'tu', legalTxt: 'You agree.' };
      }),
    );

    expect((await dao.getLegalsDetails(true)).map(({ _id }) => _id)).toEqual([picked]);
    // All stored documents have a text, so none is left for the list of those that are only
    // linked.
    expect(await dao.getLegalsDetails(false)).toEqual([]);
  });
});

describe('contacts', () => {
  it('finds the chat teams of a country', async () => {
    const dao = TestBed.inject(ContactUsDao);
    const contact = (_id: string, chatTeam: string | undefined, numbers: string[]): ContactUsEntry => ({
      _id,
      countryCd: 'BE',
      category: 'CHAT',
      chatTeam,
      phoneNumbers: numbers.map((phoneNumber) => ({ phoneNumber })),
      emails: [],
    });
    // The first contact has two numbers, of which the first is used. The second has none but is
    // still a team, and the third has a number but no team, so it is left out.
    await dao.replaceAll([contact('1', 'north', ['02 1', '02 2']), contact('2', 'south', []), contact('3', undefined, ['02 3'])]);

    const teams = async (name?: string) =>
      (await dao.getContactUsDetailsChat('BE', name)).map(({ chatTeamName, chatPhoneNumber }) => [chatTeamName, chatPhoneNumber]);
    expect(await teams()).toEqual([
      ['north', '02 1'],
      ['south', undefined],
    ]);
    expect(await teams('south')).toEqual([['south', undefined]]);
  });
});

describe('sync configuration', () => {
  it('gives the modules of a pass as they were sent, and forgets when they were synced once it is replaced', async () => {
    const dao = TestBed.inject(SyncConfigDao);
    // The ids run against the order of the list, so sorting by id would show up below.
    const configs = [
      { _id: '9', module: 'FEATURES', isStartup: 'Y', isPeriodic: 'Y', isIndividualPeroidic: 'N', interval: 30 },
      { _id: '1', module: 'COUNTRIES', isStartup: 'Y', isPeriodic: 'N', isIndividualPeroidic: 'N', interval: 60 },
    ] as const;
    await dao.saveOrUpdateSyncConfigData(configs);
    await dao.updateLastSyncTime('FEATURES', '2026-12-26T05:58:33.456Z');

    // The sync time just stored for 'FEATURES' must not turn up in its configuration, or this
    // comparison would fail.
    expect(await dao.getSyncModules(STARTUP_CLAUSE)).toEqual(configs);
    expect(await dao.getSyncModules(PERIODIC_CLAUSE)).toEqual([configs[0]]);
    expect(await dao.getLastSyncTime('FEATURES')).toBe('2026-12-26T05:58:33.456Z');
    // A module without a configuration gives a text, whereas a configured one that hasn't been
    // synced gives null, as at the end of this test.
    expect(await dao.getLastSyncTime('UNKNOWN')).toBe('');

    // The same configurations again: even an unchanged module loses its sync time.
    await dao.saveOrUpdateSyncConfigData(configs);
    expect(await dao.getLastSyncTime('FEATURES')).toBeNull();
  });
});

describe('other reference data', () => {
  it('gives a label set back as the text that it was', async () => {
    const dao = TestBed.inject(LanguageJsonDao);
    // The labels are themselves JSON with escaped quotes and an apostrophe. They have to come back
    // as this very text, not as a parsed object.
    const set = { langCd: 'fr', langLbls: '{"common_ok":"D\'accord \\"oui\\""}' };
    await dao.saveOrUpdateLanguageJson({ langCd: 'fr', langLbls: '{}' });
    await dao.saveOrUpdateLanguageJson(set);

    expect(await dao.getLanguageJsons('fr')).toEqual(set);
    // One set and not two, as the second save for 'fr' replaces the first.
    expect(await dao.getLanguageJsonsAll()).toEqual([set]);
    expect(await dao.getLanguageJsons('nl')).toEqual({ langCd: '', langLbls: '' });
  });

  it('finds the service points of a country by any part of their address, state by state', async () => {
    const dao = TestBed.inject(ServicePointDao);
    // The point in Namur is saved before the one in Brabant, so the order by state differs from
    // the order of saving.
    await dao.saveOrUpdateCountryServicePointListing([
      { countryCd: 'BE', svpName: 'Gare', state: 'Namur', ctyNm: 'Namur' },
      { countryCd: 'BE', svpName: "L'Étoile", state: 'Brabant', postCd: '1300' },
      { countryCd: 'FR', svpName: 'Gare de Lille', state: 'Nord' },
    ]);

    const names = async (text: string) => (await dao.getCountryServicePointListingSearch('BE', text)).map(({ svpName }) => svpName);
    expect(await names('')).toEqual(["L'Étoile", 'Gare']);
    // The search ignores letter case, and the apostrophe is part of the text searched for.
    expect(await names("l'")).toEqual(["L'Étoile"]);
    // Found by its town and state, as the name 'Gare' doesn't contain the text.
    expect(await names('NAM')).toEqual(['Gare']);
  });

  it('asks for a street and offers a postcode where the rules of a country are missing', async () => {
    // No rules have been saved, so what comes back are the defaults.
    const rules = await TestBed.inject(AddressSettingsDao).getAddressSettings('BE');
    // Each entry is the field name followed by its mandatory flag: address1 is required,
    // postalCode optional.
    expect(rules.map(({ name, mandatory }) => name + mandatory)).toEqual(['address1Y', 'postalCodeN']);
  });

  it('tells which lists of shipments are on, and nothing when the country says neither', async () => {
    const dao = TestBed.inject(FeatureDao);
    // With no features stored the answer is undefined, not two lists that are off.
    expect(await dao.getFromMEToMEShipmentSettings()).toBeUndefined();

    await dao.saveOrUpdate([{ code: 'receiveShipment', active: 'Y' }]);
    // Once one of the two is known, the missing one counts as off.
    expect(await dao.getFromMEToMEShipmentSettings()).toEqual({ receiveShipment: true, sentShipment: false });
  });
});
