import { Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { AddressSetting } from '@app/core/records/address-setting';
import { BaseDao } from '../base.dao';
import { ADDRESS_SETTINGS } from '../schema/reference-tables';

const FIELDS = ADDRESS_SETTINGS.columns.map((column) => `coalesce(${column}, '') AS ${column}`).join(', ');

/** What each country asks of the fields of an address. */
@Injectable({ providedIn: 'root' })
export class AddressSettingsDao extends BaseDao {
  /** Replaces the rules of all countries. */
  saveOrUpdate(settings: readonly Partial<AddressSetting>[]): Promise<'success'> {
    return this.replaceRows(ADDRESS_SETTINGS, settings);
  }

  getAddressSettings(countryCd: string): Promise<AddressSetting[]> {
    return this.database.all(`SELECT ${FIELDS} FROM TBL_ADDRESSSETTINGS WHERE countryCd = ? ORDER BY rowid`, [countryCd]);
  }

  async getAddressSettingsStateProvince(countryCd: string): Promise<AddressSetting[]> {
    return (await this.getAddressSettings(countryCd)).filter(({ name }) => name === AppConstants.ADDRESS_STATE);
  }
}
