import { Injectable } from '@angular/core';
import { LIST_LAG } from '@app/core/list-lag';
import { UserAddress } from '@app/core/records/user-address';
import { BaseDao } from '../base.dao';
import { USERADDRESS } from '../schema/user-tables';
import { updateOrInsert } from '../statements';

interface StoredAddress extends UserAddress {
  /** When it was changed on this phone, in milliseconds. */
  changedAt?: number;
}

const OWN_DEFAULT = `isMyAddress = 'Y' AND isDefault = 'Y'`;

const COLUMNS = USERADDRESS.columns
  .filter((column) => column !== 'ctryNm' && column !== 'changedAt')
  .map((column) => `address.${column}`)
  .join(', ');

/** The country's name is the one that the app shows, else the one that was saved with the address. */
const ADDRESSES = `
  SELECT ${COLUMNS}, coalesce(nullif(country.cmsName, ''), address.ctryNm) AS ctryNm
  FROM TBL_USERADDRESS AS address LEFT JOIN TBL_COUNTRIES AS country ON country.CtryCd = upper(address.ctryCd)`;

/** Leaves out addresses in countries that nothing can be shipped to. */
const SHIPPABLE_ADDRESSES = `
  SELECT ${COLUMNS}, coalesce(nullif(country.cmsName, ''), country.CtryNm) AS ctryNm
  FROM TBL_USERADDRESS AS address JOIN TBL_COUNTRIES AS country ON country.CtryCd = address.ctryCd`;

/**
 * The address book: the user's own addresses, one of which is the default, and contacts to ship from and to. Of a deleted one only its id is left,
 * since the backend's book may still name it.
 */
@Injectable({ providedIn: 'root' })
export class UserAddressDao extends BaseDao {
  /** Adds addresses, or stores them anew in their place. */
  async saveOrUpdate(addresses: readonly UserAddress[]): Promise<'success'> {
    const changed = addresses.map((address) => ({ ...address, changedAt: Date.now() }));
    await this.database.batch(updateOrInsert(USERADDRESS.name, USERADDRESS.primaryKey, USERADDRESS.columns, changed));
    return 'success';
  }

  /** Takes over the backend's whole book, but not for what was changed here so recently that it may not know it yet. */
  replaceAll(addresses: readonly UserAddress[]): Promise<'success'> {
    const read = () => this.records<StoredAddress>(`SELECT * FROM ${USERADDRESS.name}`);
    return this.afterReading(read, (stored) => {
      const changed = stored.filter(({ changedAt = 0 }) => changedAt > Date.now() - LIST_LAG);
      const hasNewDefault = changed.length === stored.length; // choosing one changes them all
      const book = addresses.map((address) => {
        const own = changed.find(({ _id }) => _id === address._id);
        return own && !hasNewDefault ? { ...own, isDefault: address.isDefault } : (own ?? address);
      });
      const missing = changed.filter(({ _id }) => !addresses.some((address) => address._id === _id));
      return this.replaceRows(USERADDRESS, book.concat(missing));
    });
  }

  /** Own addresses and contacts, the default first. */
  getUserAddress(): Promise<UserAddress[]> {
    return this.records(`${SHIPPABLE_ADDRESSES} ORDER BY isDefault DESC, address.rowid`);
  }

  /** The user's own addresses, the default first. */
  getUserProfileAddress(): Promise<UserAddress[]> {
    return this.records(`${SHIPPABLE_ADDRESSES} WHERE isMyAddress = 'Y' ORDER BY isDefault DESC, address.rowid`);
  }

  async getAddressById(id: string): Promise<UserAddress | undefined> {
    return (await this.records<UserAddress>(`${ADDRESSES} WHERE _id = ? AND address.ctryCd IS NOT NULL`, [id])).at(0);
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
    return this.holds(USERADDRESS, 'ctryCd IS NOT NULL');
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
      `UPDATE TBL_USERADDRESS SET isDefault = iif(_id = ?1, 'Y', 'N'), changedAt = ?2
       WHERE EXISTS (SELECT 1 FROM TBL_USERADDRESS WHERE _id = ?1 AND isMyAddress = 'Y')`,
      [id, Date.now()],
    );
    return 'success';
  }

  /** Gives the id of the own address that should now become the default; an empty text when there is one, or no own address. */
  async deleteData(id: string): Promise<string> {
    await this.storeRows(USERADDRESS, [{ _id: id, changedAt: Date.now() }]);
    return (await this.checkFirstDefaultAddress()) ? '' : this.takeFirstRecord();
  }
}
