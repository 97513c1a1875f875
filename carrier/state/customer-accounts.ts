import { ownLists } from './own-lists.ts';
import { newId, type State } from './state.ts';
import { users } from './users.ts';

/** A customer account number that somebody has added to their profile. */
export interface CustomerAccount {
  _id: string;
  accNo: string;
  /** "N" for an account that can't pay for shipments and pickups. */
  isLocalImp: 'Y' | 'N';
}

const accounts = ownLists(() => ['950000001', '950000002', '960000003'].map(newAccount));

export const accountsOf = accounts.of;
export const removeAccount = accounts.remove;

/** Why a number can't be used; nothing for a good one. */
export function faultOf(accNo: string): string | undefined {
  const [asked] = /1000[2-6]$/.exec(accNo) ?? [];
  return asked ?? (/^9[56]\d{7}$/.test(accNo) ? undefined : '10001');
}

export const isOfAnother = (state: State, userId: string, accNo: string): boolean =>
  [...accounts.all(state)].some(([owner, own]) => owner !== userId && users(state).has(owner) && own.some((each) => each.accNo === accNo));

/** Whether anybody has added the number to their profile. */
export const isLinked = (state: State, accNo: string): boolean =>
  [...accounts.all(state).values()].some((own) => own.some((each) => each.accNo === accNo));

/** Adds a number to a profile, unless it is there. */
export function addAccount(state: State, userId: string, accNo: string): CustomerAccount {
  const own = accountsOf(state, userId);
  const account = own.find((each) => each.accNo === accNo) ?? newAccount(accNo);
  accounts.replace(state, userId, [...own.filter((each) => each !== account), account]);
  return account;
}

function newAccount(accNo: string): CustomerAccount {
  return { _id: newId(), accNo, isLocalImp: accNo.startsWith('95') ? 'Y' : 'N' };
}
