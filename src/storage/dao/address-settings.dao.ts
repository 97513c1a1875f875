import { Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { AddressSetting } from '@app/core/records/address-setting';
import { ReferenceDao } from '../reference.dao';
import { ADDRESS_SETTINGS } from '../schema/reference-tables';

const FIELDS = ADDRESS_SETTINGS.columns.map((column) => `coalesce(${column}, '') AS ${column}`).join(', ');

const NO_LIMITS = { visible: 'Y', minLength: '', maxLength: '', type: '', active: 'Y', shipmentCategory: 'BOTH', regExp: '' };

/** For a country whose rules aren't there: beside the city, which every country has. */
const WITHOUT_RULES = [
  { name: AppConstants.ADDRESS_ADDRESS1, mandatory: 'Y' },
  { name: AppConstants.ADDRESS_POSTALCODE, mandatory: 'N' },
];

/** What each country asks of the fields of an address. */
@Injectable({ providedIn: 'root' })
export class AddressSettingsDao extends ReferenceDao {
  /** Replaces the rules of all countries. */
  saveOrUpdate(settings: readonly Partial<AddressSetting>[]): Promise<'success'> {
    return this.replaceRows(ADDRESS_SETTINGS, settings);
  }

  async getAddressSettings(countryCd: string): Promise<AddressSetting[]> {
    const query = `SELECT ${FIELDS} FROM TBL_ADDRESSSETTINGS WHERE countryCd = ? ORDER BY rowid`;
    const settings = await this.recordsOf<AddressSetting>(SyncModules.ADDRESSSETTINGS, query, [countryCd]).catch(() => []);
    return settings.length ? settings : WITHOUT_RULES.map((rule) => ({ ...NO_LIMITS, ...rule, countryCd }));
  }

  async getAddressSettingsStateProvince(countryCd: string): Promise<AddressSetting[]> {
    return (await this.getAddressSettings(countryCd)).filter(({ name }) => name === AppConstants.ADDRESS_STATE);
  }
}
