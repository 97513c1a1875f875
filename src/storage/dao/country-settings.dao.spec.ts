import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { Database } from '../database';
import { CountrySettingsDao } from './country-settings.dao';
import { InitDao } from './init.dao';

describe('country settings store', () => {
  let dao: CountrySettingsDao;

  const setting = (name: string, value: string) => ({ _id: name, module: 'common', name, value });
  const language = (countryCd: string, code: string): SupportedLanguage => ({
    _id: `${countryCd}-${code}`,
    countryCd,
    name: code,
    localName: code,
    code,
    isDefault: 'N',
    seq: '1',
  });
  const codes = async (countryCd: string) => (await dao.getSupportedLanguages(countryCd)).map(({ code }) => code);

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase(), provideTestDevice()] });
    await TestBed.inject(InitDao).createTables();
    dao = TestBed.inject(CountrySettingsDao);
  });

  it('replaces all settings, tells the screens, and leaves both alone when a country sends nothing new', async () => {
    await dao.saveOrUpdate([setting('chat_url', 'be'), setting('map_type', 'google')], 'BE');
    await dao.saveOrUpdate([setting('chat_url', 'nl')], 'NL');
    await dao.saveOrUpdate([], 'NL');

    expect(await TestBed.inject(Database).all('SELECT name, value FROM TBL_COUNTRYSETTING')).toEqual([{ name: 'chat_url', value: 'nl' }]);
    expect(TestBed.inject(Globals).generalSettings()).toMatchObject({ chatUrl: 'nl', mapType: '' });
  });

  it("leaves nobody with the former country's phone number where the new one has no settings", async () => {
    await dao.saveOrUpdate([setting('direct_callforbooking', '+34 910')], 'ES');
    await dao.saveOrUpdate([], 'FR');
    expect(TestBed.inject(Globals).generalSettings().directCFBPhoneNo).toBe('');
  });

  it('replaces the languages of one country in any letter case, and fails without losing them', async () => {
    await dao.saveOrUpdateSupportedLanguages([language('BE', 'fr'), language('BE', 'nl'), language('DE', 'de')]);
    await dao.saveOrUpdateSupportedLanguages([language('be', 'en')]);
    expect([await codes('Be'), await codes('de'), await codes('FR')]).toEqual([['en'], ['de'], []]);

    const broken = { ...language('BE', 'nl'), name: (() => 'Dutch') as unknown as string };
    await expect(dao.saveOrUpdateSupportedLanguages([broken])).rejects.toThrow();
    expect(await codes('BE')).toEqual(['en']);
  });

  it('gives the countries back with the name to show', async () => {
    const country = { CtryCd: 'BE', CtryNm: 'BELGIUM', shortName: 'Belgium', IntlDlInTelNo: '32' };
    await dao.saveOrUpdateSupportedCountries([{ CtryCd: 'NL', CtryNm: 'NETHERLANDS' }]);
    await dao.saveOrUpdateSupportedCountries([country]);
    expect(await dao.getSupportedCountryList()).toEqual([country]);
  });
});
