import { inject, Injectable } from '@angular/core';
import { FEATURES_EXPRESS_ACCOUNT } from '@app/core/constants/features';
import { ACCOUNT_TYPE_RATES } from '@app/core/constants/payment';
import { Globals } from '@app/core/globals/globals';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';

/** Tells whether the user gets the prices and the packaging of a customer account. */
@Injectable({ providedIn: 'root' })
export class RatesAccount {
  private readonly accounts = inject(ExpressAccountService);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);

  /** False for a guest and in a country without accounts. Fails when the backend can't tell. */
  async isAccountUser(): Promise<boolean> {
    if (this.globals.isGuest() || !(await this.features.findCountryBaseFeatureStatus(FEATURES_EXPRESS_ACCOUNT))) return false;
    return !!(await this.accounts.getFirstValidUserProfileAccNo(ACCOUNT_TYPE_RATES))?.accNo;
  }
}
