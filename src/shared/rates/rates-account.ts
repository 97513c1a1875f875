import { inject, Injectable } from '@angular/core';
import { FEATURES_EXPRESS_ACCOUNT } from '@app/core/constants/features';
import { ACCOUNT_TYPE_RATES } from '@app/core/constants/payment';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';

/** Tells whether the user gets the prices and the packaging of a customer account. */
@Injectable({ providedIn: 'root' })
export class RatesAccount {
  private readonly accounts = inject(ExpressAccountService);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);

  /**
   * False for a guest and in a country without accounts. While the backend can't tell, it fails only for who has accounts on the phone:
   * the others get the prices that everybody gets.
   */
  async isAccountUser(): Promise<boolean> {
    if (this.globals.isGuest() || !(await this.features.findCountryBaseFeatureStatus(FEATURES_EXPRESS_ACCOUNT))) return false;
    try {
      return !!(await patiently(() => this.accounts.getFirstValidUserProfileAccNo(ACCOUNT_TYPE_RATES)))?.accNo;
    } catch (error) {
      if ((await this.accounts.getTrevikExpressAccountListDb()).length) throw error;
      return false;
    }
  }
}
