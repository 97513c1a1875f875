import { Injectable } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Country } from '@app/core/records/country';
import { PostcodeFormat } from '@app/core/records/postcode-format';
import { ReferenceDao } from '../reference.dao';
import { COUNTRIES, COUNTRY_POSTCODEFORMAT, TRADING_BLOC } from '../schema/reference-tables';

export type TradingBlocCountry = Pick<Country, 'CtryCd' | 'CtryNm'>;

/** Countries, the forms of their postcodes, and which of them trade as one. */
@Injectable({ providedIn: 'root' })
export class CountryDao extends ReferenceDao {
  /** Replaces all countries. */
  saveOrUpdateCountries(countries: readonly Country[]): Promise<'success'> {
    return this.replaceRows(COUNTRIES, countries);
  }

  hasCountries(): Promise<boolean> {
    return this.holds(COUNTRIES);
  }

  getCountryList(): Promise<Country[]> {
    return this.records('SELECT * FROM TBL_COUNTRIES ORDER BY rowid');
  }

  /** An empty record when the country isn't known. */
  async getCountryDetails(countryCd: string): Promise<Partial<Country>> {
    const [country] = await this.records<Country>('SELECT * FROM TBL_COUNTRIES WHERE CtryCd = ?', [countryCd]);
    return country ?? {};
  }

  /** The countries with this name or code, in any letter case. */
  getCountryName(text: string): Promise<Country[]> {
    return this.records('SELECT * FROM TBL_COUNTRIES WHERE cmsName LIKE ?1 OR CtryCd LIKE ?1 OR CtryNm LIKE ?1 ORDER BY rowid', [text]);
  }

  /** Replaces all formats. */
  saveOrUpdatePostCodeFormatCtry(formats: readonly PostcodeFormat[]): Promise<'success'> {
    return this.replaceRows(COUNTRY_POSTCODEFORMAT, formats);
  }

  getPostCodeFormatCtryDetails(countryCd: string): Promise<PostcodeFormat[]> {
    return this.recordsOf(SyncModules.COUNTRYPOSTCODEFORMAT, 'SELECT * FROM TBL_COUNTRY_POSTCODEFORMAT WHERE CtryCd = ? ORDER BY rowid', [
      countryCd,
    ]);
  }

  getPostCodeFormatCtryList(): Promise<PostcodeFormat[]> {
    return this.recordsOf(SyncModules.COUNTRYPOSTCODEFORMAT, 'SELECT * FROM TBL_COUNTRY_POSTCODEFORMAT ORDER BY rowid');
  }

  /** Replaces all countries of the bloc. */
  saveOrUpdateTradingBloc(countries: readonly TradingBlocCountry[]): Promise<'success'> {
    return this.replaceRows(TRADING_BLOC, countries);
  }

  getTradingBlocList(): Promise<TradingBlocCountry[]> {
    return this.recordsOf(SyncModules.TRADINGBLOC, 'SELECT * FROM TBL_TRADING_BLOC ORDER BY rowid');
  }
}
