import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { EXPRESSACCOUNT_ERROR_PREFIX, SCHEDULEPICKUP_ERROR_10001, SCHEDULEPICKUP_ERROR_10003 } from '@app/core/constants/account-numbers';
import { failureCode } from '@app/core/failure';
import { AccountReply, ExpressAccountService } from '@app/services/account/express-account.service';

export const ACCOUNT_NUMBER_LENGTH = 9;
export const INVALID_ACCOUNT = 'common_invalidAcc';

const INVALID_NUMBER = [SCHEDULEPICKUP_ERROR_10001, SCHEDULEPICKUP_ERROR_10003];

export interface CheckedAccount extends AccountReply {
  /** The label key that says why the account can't be used; empty when it can. */
  problem: string;
}

/** Asks the backend about a customer account. `source` tells what it is wanted for. A failed call reads like a refusal. */
@Injectable({ providedIn: 'root' })
export class AccountCheck {
  private readonly service = inject(ExpressAccountService);
  private readonly translate = inject(TranslateService);

  ask(accountNo: string, source: string): Promise<CheckedAccount> {
    return this.judge(this.service.validateAndAddCustomerAccNoForClickFlow({ accountNo }, source, true));
  }

  /** Makes it one of the user's accounts, if it can be used. */
  add(accountNo: string, source: string): Promise<CheckedAccount> {
    return this.judge(this.service.validateAndAddCustomerAccNoForClickFlow({ accountNo }, source, false));
  }

  /** The label key that says why the account of a reply can't be used; empty when it can. */
  problemOf(reply: AccountReply | null): string {
    if (reply?.error) return this.labelOf(reply.error);
    return reply?.active === 'Y' ? '' : INVALID_ACCOUNT;
  }

  private async judge(call: Promise<AccountReply>): Promise<CheckedAccount> {
    const reply = await call.catch((error: unknown): AccountReply => ({ error: failureCode(error) }));
    return { ...reply, problem: this.problemOf(reply) };
  }

  /** The label key for a code with which the backend refuses an account. */
  labelOf(code: string): string {
    if (INVALID_NUMBER.includes(code)) return INVALID_ACCOUNT;
    const key = EXPRESSACCOUNT_ERROR_PREFIX + code;
    return this.translate.instant(key) === key ? 'common_serverError' : key;
  }
}
