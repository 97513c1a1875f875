import { Injectable } from '@angular/core';
import { UserAddress } from '@app/core/records/user-address';
import { BaseDao } from '../base.dao';
import { USERADDRESS } from '../schema/user-tables';
import { containing } from '../search';
import { updateOrInsert } from '../statements';

/** All contacts, the favourites to ship from, or those to ship to. */
export type ContactList = '1' | '2' | '3';

const IN_LIST: Record<ContactList, string> = {
  '1': 'true',
  '2': `isFavouriteFrom = 'Y' AND isFavouriteTo = 'N'`,
  '3': `isFavouriteFrom = 'N' AND isFavouriteTo = 'Y'`,
};

const SEARCHED = ['nickName', 'addLn1', 'addLn2', 'addLn3', 'ctyNm', 'sbNm', 'postCd'].map((column) => `${column} GLOB ?1`).join(' OR ');

const OWN_DEFAULT = `isMyAddress = 'Y' AND isDefault = 'Y'`;

/** The country's name is the one that the app shows, else the one that was saved with the address. */
const ADDRESSES = `
  SELECT address.*, coalesce(nullif(country.cmsName, ''), address.ctryNm) AS ctryNm
  FROM TBL_USERADDRESS AS address LEFT JOIN TBL_COUNTRIES AS country ON country.CtryCd = upper(address.ctryCd)`;

/** Leaves out addresses in countries that nothing can be shipped to. */
const SHIPPABLE_ADDRESSES = `
  SELECT address.*, coalesce(nullif(country.cmsName, ''), country.CtryNm) AS ctryNm
  FROM TBL_USERADDRESS AS address JOIN TBL_COUNTRIES AS country ON country.CtryCd = address.ctryCd`;

/** The address book: the user's own addresses, one of which is the default, and contacts to ship from and to. */
@Injectable({ providedIn: 'root' })
export class UserAddressDao extends BaseDao {
  /** Adds addresses, or stores them anew in their place. */
  async saveOrUpdate(addresses: readonly UserAddress[]): Promise<'success'> {
    await this.database.batch(updateOrInsert(USERADDRESS.name, USERADDRESS.primaryKey, USERADDRESS.columns, addresses));
    return 'success';
  }

  /** Replaces the whole book. */
  replaceAll(addresses: readonly UserAddress[]): Promise<'success'> {
    return this.replaceRows(USERADDRESS, addresses);
  }

  /** Own addresses and contacts, the default first. */
  getUserAddress(): Promise<UserAddress[]> {
    return this.records(`${SHIPPABLE_ADDRESSES} ORDER BY isDefault DESC, address.rowid`);
  }

  /** The user's own addresses, the default first. */
  getUserProfileAddress(): Promise<UserAddress[]> {
    return this.records(`${SHIPPABLE_ADDRESSES} WHERE isMyAddress = 'Y' ORDER BY isDefault DESC, address.rowid`);
  }

  /** The contacts of a list whose name or place holds the text, in any letter case; "%" and "_" stand for any characters. */
  getUserAddressBySearch(text: string, list: ContactList): Promise<UserAddress[]> {
    return this.records(`${ADDRESSES} WHERE isMyAddress = 'N' AND ${IN_LIST[list]} AND (${SEARCHED}) ORDER BY address.rowid`, [
      containing(text),
    ]);
  }

  /** The same among all addresses of a country. */
  getUserAddressCtryCdBySearch(countryCd: string, text: string): Promise<UserAddress[]> {
    return this.records(`${ADDRESSES} WHERE address.ctryCd = ?2 AND (${SEARCHED}) ORDER BY address.rowid`, [containing(text), countryCd]);
  }

  getFirstDefaultAddress(): Promise<UserAddress[]> {
    return this.records(`${ADDRESSES} WHERE ${OWN_DEFAULT} ORDER BY address.rowid`);
  }

  /** The default addresses in a country, be they own or contacts. */
  getFirstDefaultAddressNew(countryCd: string): Promise<UserAddress[]> {
    return this.records(`${ADDRESSES} WHERE address.ctryCd = ? AND isDefault = 'Y' ORDER BY address.rowid`, [countryCd]);
  }

  /** Whether one of the user's own addresses is the default. */
  checkFirstDefaultAddress(): Promise<boolean> {
    return this.holds(USERADDRESS, OWN_DEFAULT);
  }

  verifyUserAddressDataExist(): Promise<boolean> {
    return this.holds(USERADDRESS);
  }

  /** Whether the next address will be the first. */
  async addFirstAddress(): Promise<boolean> {
    return !(await this.verifyUserAddressDataExist());
  }

  checkCountryCode(countryCd: string): Promise<boolean> {
    return this.holds(USERADDRESS, 'ctryCd = ?', [countryCd]);
  }

  /** The id of the first of the user's own addresses, or an empty text. */
  async takeFirstRecord(): Promise<string> {
    const address = await this.database.first<{ _id: string }>(
      `SELECT _id FROM TBL_USERADDRESS WHERE isMyAddress = 'Y' ORDER BY rowid LIMIT 1`,
    );
    return address?._id ?? '';
  }

  /** Makes one of the user's own addresses the only default; any other id changes nothing. */
  async setAsDefault(id: string): Promise<'success'> {
    await this.database.run(
      `UPDATE TBL_USERADDRESS SET isDefault = iif(_id = ?1, 'Y', 'N')
       WHERE EXISTS (SELECT 1 FROM TBL_USERADDRESS WHERE _id = ?1 AND isMyAddress = 'Y')`,
      [id],
    );
    return 'success';
  }

  /** Gives the id of the own address that should now become the default; an empty text when there is one, or no own address. */
  async deleteData(id: string): Promise<string> {
    await this.deleteRecord(USERADDRESS.name, '_id = ?', [id]);
    return (await this.checkFirstDefaultAddress()) ? '' : this.takeFirstRecord();
  }
}
