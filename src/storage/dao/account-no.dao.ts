import { Injectable } from '@angular/core';
import { ExpressAccount } from '@app/core/records/express-account';
import { Indicator } from '@app/core/records/indicator';
import { BaseDao } from '../base.dao';
import { TVEXUSERACCNO } from '../schema/user-tables';

/** A customer account as the backend sends it. */
export interface UserAccount {
  _id: string;
  accNo: string;
  isLocalImp?: Indicator | null;
}

/** The user's customer account numbers. */
@Injectable({ providedIn: 'root' })
export class AccountNoDao extends BaseDao {
  /** Adds accounts, or stores them anew. */
  saveOrUpdate(accounts: readonly UserAccount[]): Promise<'success'> {
    return this.storeRows(TVEXUSERACCNO, accounts.map(toRow));
  }

  /** Replaces all accounts. */
  replaceAll(accounts: readonly UserAccount[]): Promise<'success'> {
    return this.replaceRows(TVEXUSERACCNO, accounts.map(toRow));
  }

  async getUserAccountList(): Promise<ExpressAccount[]> {
    const accounts = await this.records<ExpressAccount>('SELECT * FROM TBL_TVEXUSERACCNO ORDER BY accountNo');
    // A number may have been saved as 123.0, but it is a text: zeros in front belong to it.
    return accounts.map((account) => ({ ...account, accountNo: account.accountNo.replace(/\.0$/, '') }));
  }

  /** Those that can pay for shipments and pickups. */
  async getUserAccountListLcl(): Promise<ExpressAccount[]> {
    return (await this.getUserAccountList()).filter(({ localImp }) => localImp !== 'N');
  }

  deleteAccountNo(id: string): Promise<'success'> {
    return this.deleteRecord(TVEXUSERACCNO.name, '_id = ?', [id]);
  }
}

function toRow({ _id, accNo, isLocalImp }: UserAccount) {
  return { _id, accountNo: accNo, localImp: isLocalImp ?? '' };
}
