import { Injectable } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { CountryCurrencyGroup, Currency } from '@app/core/records/currency';
import { ReferenceDao } from '../reference.dao';
import { COUNTRY_CURRENCIES, CURRENCIES } from '../schema/reference-tables';

@Injectable({ providedIn: 'root' })
export class CurrencyDao extends ReferenceDao {
  /** Replaces all currencies. */
  saveOrUpdateCurrencies(currencies: readonly Currency[]): Promise<'success'> {
    return this.replaceRows(CURRENCIES, currencies);
  }

  getCurrencyList(): Promise<Currency[]> {
    return this.recordsOf(SyncModules.CURRENCIES, 'SELECT * FROM TBL_CURRENCIES_NEW ORDER BY rowid');
  }

  /** Replaces the groups in the list and leaves all others: the backend may name only those that have changed. */
  saveOrUpdateCountryCurrencies(groups: readonly CountryCurrencyGroup[]): Promise<'success'> {
    const rows = groups.map((group) => ({ ...group, currencies: JSON.stringify(group.currencies ?? []) }));
    return this.storeRows(COUNTRY_CURRENCIES, rows);
  }

  hasCurrenciesOf(countryCd: string): Promise<boolean> {
    return this.holds(COUNTRY_CURRENCIES, 'countryCd = ?', [countryCd]);
  }

  /** One group for each type. */
  async getCountryCurrencies(countryCd: string): Promise<CountryCurrencyGroup[]> {
    const groups = await this.recordsOf<Omit<CountryCurrencyGroup, 'currencies'> & { currencies?: string }>(
      SyncModules.COUNTRYCURRENCIES,
      'SELECT * FROM TBL_COUNTRY_CURRENCIES WHERE countryCd = ? GROUP BY type',
      [countryCd],
    );
    return groups.map((group) => ({ ...group, currencies: JSON.parse(group.currencies ?? '[]') as CountryCurrencyGroup['currencies'] }));
  }
}
