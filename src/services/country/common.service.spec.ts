import { TestBed } from '@angular/core/testing';
import { HOME_COUNTRIES } from '../../../carrier/data/countries';
import { faults } from '../../../carrier/faults';
import { change } from '../../../carrier/state/changes';
import { LABEL_FILES } from '@app/core/constants/label-files';
import * as settingNames from '@app/core/country-settings/setting-names';
import { Globals } from '@app/core/globals/globals';
import { LegalInfo } from '@app/core/records/legal-info';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { ContactUsDao } from '@app/storage/dao/contact-us.dao';
import { CountrySettingsDao } from '@app/storage/dao/country-settings.dao';
import { CountryDao } from '@app/storage/dao/country.dao';
import { CurrencyDao } from '@app/storage/dao/currency.dao';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { InitDao } from '@app/storage/dao/init.dao';
import { LegalsDao } from '@app/storage/dao/legals.dao';
import { PackageDao } from '@app/storage/dao/package.dao';
import { ServicePointDao } from '@app/storage/dao/service-point.dao';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { CommonService } from './common.service';
import { GenericService } from './generic.service';
import { ReferenceOperations } from '@app/services/backend/reference-operations.service';

function userOf(userCountryCd: string, userLanguageCode = 'en') {
  TestBed.configureTestingModule({ providers: [provideTestDevice(), provideTestDatabase()] });
  TestBed.inject(Globals).setUser({ userCountryCd, userLanguageCode });
  return TestBed.inject(CommonService);
}

describe('what a country has', () => {
  /** Values of a shipment type, and settings that nothing reads. */
  const NO_SETTINGS = ['SHIP ONLINE', 'display_ulvo_countries', 'shipmentcreation_barcode_format'];

  it('names every setting once, so that none of the last country stays', async () => {
    useCarrier();
    const common = userOf('BE');
    const known = Object.values(settingNames).filter((name) => !NO_SETTINGS.includes(name));

    for (const countryCd of Object.keys(HOME_COUNTRIES)) {
      const names = ((await common.getCountrySettingsOnline(countryCd)) ?? []).map(({ name }) => name);
      expect(new Set(names).size).toBe(names.length);
      expect(known.filter((name) => !names.includes(name))).toEqual([]);
    }
  });

  it('makes every language of the app one that somebody can choose', () => {
    const offered = new Set<string>(Object.values(HOME_COUNTRIES).flat());
    const secondNames = ['cs', 'el', 'id', 'sv', 'vi'];
    const languages = LABEL_FILES.filter((code) => !code.includes('-') && !secondNames.includes(code));
    expect([...offered].sort()).toEqual(languages);
  });

  it('is kept on the phone as it came, and found there without a network', async () => {
    useCarrier();
    const common = userOf('BE', 'nl');
    const references = TestBed.inject(ReferenceOperations);
    await TestBed.inject(InitDao).createTables();

    const countries = (await common.getCountriesOnline()) ?? [];
    await TestBed.inject(CountryDao).saveOrUpdateCountries(countries);
    const offered = (await common.getSupportedCountriesOnline()) ?? [];
    await TestBed.inject(CountrySettingsDao).saveOrUpdateSupportedCountries(offered);
    const languages = (await common.getSupportedLanguagesOnline()) ?? [];
    await TestBed.inject(CountrySettingsDao).saveOrUpdateSupportedLanguages(languages);
    const currencies = (await common.getCurrenciesOnline()) ?? [];
    await TestBed.inject(CurrencyDao).saveOrUpdateCurrencies(currencies);
    await TestBed.inject(CurrencyDao).saveOrUpdateCountryCurrencies((await common.getCurrenciesByCountryOnline('BE')) ?? []);
    await TestBed.inject(LegalsDao).saveOrUpdate((await common.getLegalInfoOnline()) ?? []);
    await TestBed.inject(FeatureDao).saveOrUpdate((await references.getMenus('BE')) ?? []);
    await TestBed.inject(PackageDao).saveOrUpdatePackages(await references.getAvailablePackages('BE'), 'BE');
    await TestBed.inject(ContactUsDao).replaceAll((await references.getContacUsOnline('BE')) ?? []);
    await TestBed.inject(CountryDao).saveOrUpdateTradingBloc((await references.getTradingBlocOnline()) ?? []);
    await TestBed.inject(CountryDao).saveOrUpdatePostCodeFormatCtry((await references.getPostCodeFormatCtryOnline()) ?? []);
    await TestBed.inject(AddressSettingsDao).saveOrUpdate((await references.getAddressSettingsOnline()) ?? []);
    const servicePoints = (await references.getCountryServicePointListingOnline('', 'BE')) ?? [];
    await TestBed.inject(ServicePointDao).saveOrUpdateCountryServicePointListing(servicePoints);

    const generic = TestBed.inject(GenericService);
    expect(await generic.getUserLoggedInCountryDetails()).toMatchObject({ CtryNm: 'BELGIUM', cmsName: 'België', IntlDlInTelNo: '32' });
    expect(await TestBed.inject(CountryDao).getCountryList()).toHaveLength(countries.length);
    expect(await common.getSupportedCountriesOffline()).toEqual(offered);
    expect((await common.getSupportedLanguagesOffline('be')).map(({ code, isDefault }) => code + isDefault)).toEqual(['nlY', 'frN', 'enN']);
    expect(await common.getCurrenciesOffline()).toEqual(currencies);
    expect(await common.getCurrenciesByCountryOffline()).toHaveLength(4);
    expect(await common.getFromMEToMEShipmentSettings()).toEqual({ receiveShipment: true, sentShipment: true });
    expect((await common.getLegalInfoOffline(false)).map(({ title }) => title)).toContain('legal_EULA');
    expect((await generic.getPackages('BE', 'nl', 'Y')).map((type) => type.box_title_locale)).toEqual(['Eigen verpakking']);
    expect(await TestBed.inject(ContactUsDao).getContactUsDetailsChat('BE', 'CS')).toHaveLength(1);
    expect(await TestBed.inject(CountryDao).getTradingBlocList()).toHaveLength(27);
    expect((await TestBed.inject(CountryDao).getPostCodeFormatCtryDetails('PT')).map(({ ZipFmtCd }) => ZipFmtCd)).toEqual(['9999-999']);
    expect((await TestBed.inject(AddressSettingsDao).getAddressSettingsStateProvince('US')).map(({ mandatory }) => mandatory)).toEqual([
      'Y',
    ]);
    expect(await TestBed.inject(ServicePointDao).getCountryServicePointListing('BE')).toHaveLength(servicePoints.length);
  });

  it("is known from the kept settings when one can't be asked for by its name, but not that of another country", async () => {
    const { state } = useCarrier();
    const common = userOf('BE');
    await TestBed.inject(InitDao).createTables();
    await TestBed.inject(CountrySettingsDao).saveOrUpdate((await common.getCountrySettingsOnline('BE')) ?? [], 'BE');
    faults(state).set('common/countrySettingsBySettingName', 'drop');

    expect(await common.hasDarkTheme('BE')).toBe(true);
    await expect(common.getCountrySettingsBySettingName('DE', ['darkmode'])).rejects.toThrow();
  });

  it('sends nothing when the phone has the newest list', async () => {
    useCarrier();
    userOf('BE');
    expect(await TestBed.inject(ReferenceOperations).getCurrencies('2026-01-01T00:00:00.000Z')).toBeNull();
  });
});

describe('enciphered numbers', () => {
  it.each([
    ['as the country says', 'N', 'N'],
    ['when the country says nothing', '', 'Y'],
    ['only for a clear yes', 'y', 'N'],
  ])('are switched %s', async (_, value, expected) => {
    const { state } = useCarrier();
    const common = userOf('BE');
    change(state, 'BE', 'api_mobile_encryption', value);

    await common.getCountrySettingsEncryptionByName('api_mobile_encryption');
    await common.getCountrySettingsEncryptionByName('api_awb_encryption');

    const { enableAWBEncryption, enableMobileEncryption } = TestBed.inject(Globals).generalSettings();
    expect([enableMobileEncryption, enableAWBEncryption]).toEqual([expected, 'Y']);
  });

  it('stay as they are without an answer', async () => {
    useCarrier({ faults: { 'common/countrySettingsBySettingName': 'error' } });
    const common = userOf('BE');
    TestBed.inject(Globals).setGeneralSettings({ enableMobileEncryption: 'Y' });

    await common.getCountrySettingsEncryptionByName('api_mobile_encryption');

    expect(TestBed.inject(Globals).generalSettings().enableMobileEncryption).toBe('Y');
  });
});

it('lists legal documents by type, unless the backend gives a place', async () => {
  const common = userOf('BE');
  const documents: Partial<LegalInfo>[] = [
    { type: 'TU' },
    { type: 'PN', seq: '7' },
    { type: 'FA', seq: '0' },
    { type: 'TC', seq: '0', description: 'Carriage' },
    { type: 'XY', seq: '2', description: 'Imprint' },
  ];
  vi.spyOn(TestBed.inject(LegalsDao), 'getLegalsDetails').mockResolvedValue(documents as LegalInfo[]);

  const listed = await common.getLegalInfoOffline(true);

  expect(listed.map(({ title, sortOrder }) => [title, sortOrder])).toEqual([
    ['legal_EULA', 1],
    ['legal_privacyStatement', 7],
    ['legal_fraudAwareness', 0],
    ['Carriage', 4],
    ['Imprint', 2],
  ]);
});

it('takes the first maintenance notice, and tells when nobody knows of any', async () => {
  useCarrier({ maintenance: 'NOTIFY' });
  userOf('BE');
  const generic = TestBed.inject(GenericService);
  expect(await generic.getServerMaintenanceListOnline()).toMatchObject({ typeDownOrNotify: 'NOTIFY' });

  useCarrier({ maintenance: 'NOTIFY', faults: { '/maintain/status.json': 'drop' } });
  await expect(generic.getServerMaintenanceListOnline()).rejects.toThrow();
});
