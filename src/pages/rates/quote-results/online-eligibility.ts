import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { RatesRequest } from '@app/core/records/rates';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { checkPaymentBlockRestricted } from '@app/services/shipping/shipment-categories';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';

export interface Eligibility {
  /** Nothing speaks against paying the shipment online. */
  isEligible: boolean;
  /** False when the quote's account can't ship online. */
  validClickAcc: boolean;
  /** The type and the country of that account; empty without one. */
  pyAccountType: string;
  pyAccntCtryCd: string;
}

const WITHOUT_ACCOUNT = { validClickAcc: true, pyAccountType: '', pyAccntCtryCd: '' };
export const NOT_ELIGIBLE: Eligibility = { ...WITHOUT_ACCOUNT, validClickAcc: false, isEligible: false };

/** Checks whether a quote can be shipped online: by its account, or without one by its destination. */
@Injectable({ providedIn: 'root' })
export class OnlineEligibility {
  private readonly accounts = inject(ExpressAccountService);
  private readonly globals = inject(Globals);
  private readonly settings = inject(ShipmentSettingsService);

  /** Fails when the backend can't tell about the account. It's asked only where shipping online is offered at all. */
  async check({ customerAccNo, fromLocObj, toLocObj }: RatesRequest, isOffered: boolean): Promise<Eligibility> {
    const account = isOffered && customerAccNo ? await this.checkClickFlowValidAccNo(customerAccNo) : WITHOUT_ACCOUNT;
    const blocked = isOffered && !customerAccNo ? await this.settings.getShipmentBlockCountries(fromLocObj.ctryCd).catch(() => []) : [];
    const unsupported = this.globals.generalSettings().shipmentCreationUnsupportedCountries.split('^');
    const isReachable = checkPaymentBlockRestricted(blocked, unsupported, toLocObj.ctryCd) === 'Y';
    return { ...account, isEligible: account.validClickAcc && isReachable };
  }

  private async checkClickFlowValidAccNo(accountNo: string): Promise<typeof WITHOUT_ACCOUNT> {
    const reply = await this.accounts.validateThirdPartyAccNo({ accountNo });
    if (reply.error) return NOT_ELIGIBLE;
    return { validClickAcc: true, pyAccountType: reply.accountType ?? '', pyAccntCtryCd: reply.spAccntCtryCd ?? '' };
  }
}
