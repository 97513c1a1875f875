import { inject, Injectable } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { applyCountrySettings } from '@app/core/country-settings/country-settings';
import { Globals } from '@app/core/globals/globals';
import { Country } from '@app/core/records/country';
import { CountrySetting } from '@app/core/records/country-setting';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { ReferenceDao } from '../reference.dao';
import { COUNTRYSETTING, SUPPORTED_COUNTRIES, SUPPORTED_LANGUAGES } from '../schema/reference-tables';

/** The settings of the user's country, and the countries and languages that the app offers. */
@Injectable({ providedIn: 'root' })
export class CountrySettingsDao extends ReferenceDao {
  private readonly globals = inject(Globals);

  /** Replaces all settings by those of the country. Screens read them in `Globals`, which has them at once. */
  async saveOrUpdate(settings: readonly CountrySetting[], countryCd: string): Promise<'success'> {
    applyCountrySettings(this.globals, settings, countryCd);
    return settings.length ? this.replaceRows(COUNTRYSETTING, settings) : 'success';
  }

  getByName(names: readonly string[]): Promise<CountrySetting[]> {
    const query = 'SELECT * FROM TBL_COUNTRYSETTING WHERE name IN (SELECT value FROM json_each(?)) ORDER BY rowid';
    return this.records(query, [JSON.stringify(names)]);
  }

  /** Replaces the languages of the countries in the list, and leaves those of other countries. */
  saveOrUpdateSupportedLanguages(languages: readonly SupportedLanguage[]): Promise<'success'> {
    return this.replaceRows(SUPPORTED_LANGUAGES, languages, [
      'DELETE FROM TBL_SUPPORTED_LANGUAGES WHERE lower(countryCd) IN (SELECT lower(value) FROM json_each(?))',
      [JSON.stringify(languages.map(({ countryCd }) => countryCd))],
    ]);
  }

  getSupportedLanguages(countryCd: string): Promise<SupportedLanguage[]> {
    return this.recordsOf(
      SyncModules.SUPPORTEDLANGUAGES,
      'SELECT * FROM TBL_SUPPORTED_LANGUAGES WHERE lower(countryCd) = lower(?) ORDER BY rowid',
      [countryCd],
    );
  }

  /** Replaces all countries. */
  saveOrUpdateSupportedCountries(countries: readonly Country[]): Promise<'success'> {
    return this.replaceRows(SUPPORTED_COUNTRIES, countries);
  }

  getSupportedCountryList(): Promise<Country[]> {
    return this.recordsOf(SyncModules.SUPPORTEDCOUNTRIES, 'SELECT * FROM TBL_SUPPORTED_COUNTRIES ORDER BY rowid');
  }
}
