import { computed, inject, Injectable, resource } from '@angular/core';
import { NO_ACCOUNT_PROPER } from '@app/core/constants/account-numbers';
import { EVENT_RECHECK_EXPRESSACCOUNT, EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import {
  FEATURES_EXPRESS_ACCOUNT,
  FEATURES_EXPRESS_ACCOUNT_FOR_RATES,
  SHIPMENT_FEATURE_LISTING_GUEST,
  SHIPMENT_FEATURE_LISTING_LOGIN,
} from '@app/core/constants/features';
import { FEATURES } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { RatesAccount } from '@app/shared/rates/rates-account';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { LookUps } from '@app/ui/forms/look-ups';

const UNKNOWN = { isAccountUser: false, preselected: '' };

/** What the quote form offers this user: a guest, a customer, or a customer with an account for prices. */
@Injectable()
export class QuoteUser {
  private readonly accounts = inject(ExpressAccountService);
  private readonly features = inject(FeatureDao);
  private readonly ratesAccount = inject(RatesAccount);
  private readonly isGuest = inject(Globals).isGuest;
  private readonly lookUps = inject(LookUps);

  private readonly offers = resource({
    params: this.isGuest,
    loader: ({ params: isGuest }) => this.readFeatures(isGuest),
    defaultValue: { enableExpressAccount: false, isDropOffOnly: false },
  });

  private readonly account = this.lookUps.add({
    name: 'expressAccount_ship',
    params: this.isGuest,
    loader: () => this.checkUserExpressAccount(),
    defaultValue: UNKNOWN,
  });

  readonly isLoading = computed(() => this.offers.isLoading() || this.account.isLoading());
  /** The form has a field for the account. */
  readonly enableExpressAccount = computed(() => this.offers.value().enableExpressAccount);
  /** Shipments can only be handed in at a service point, one piece at a time. */
  readonly isDropOffOnly = computed(() => this.offers.value().isDropOffOnly);
  readonly isAccountUser = computed(() => this.account.value().isAccountUser);
  /** The only account, or "No account"; empty for somebody who has to choose among several. */
  readonly preselectedAccount = computed(() => this.account.value().preselected);

  constructor() {
    const listen = injectListen();
    listen(EVENT_RECHECK_EXPRESSACCOUNT, () => this.recheck());
    listen(EVENT_SYNCH_COMPLETE, (modules) => modules.includes(FEATURES) && this.offers.reload());
  }

  /** Before something that an account decides about. False when the user won't wait for the answer. */
  async isKnown(): Promise<boolean> {
    return this.account.value() !== UNKNOWN || this.lookUps.complete(this.account);
  }

  recheck(): void {
    this.account.reload();
  }

  private async readFeatures(isGuest: boolean) {
    const flows = isGuest ? SHIPMENT_FEATURE_LISTING_GUEST : SHIPMENT_FEATURE_LISTING_LOGIN;
    const codes = [...flows, FEATURES_EXPRESS_ACCOUNT, FEATURES_EXPRESS_ACCOUNT_FOR_RATES];
    const [online, dropOff, account, forRates] = await Promise.all(codes.map((code) => this.features.findCountryBaseFeatureStatus(code)));
    return { enableExpressAccount: !isGuest && account && forRates, isDropOffOnly: dropOff && !online };
  }

  private async checkUserExpressAccount() {
    if (!(await this.ratesAccount.isAccountUser())) return { isAccountUser: false, preselected: NO_ACCOUNT_PROPER };
    const stored = await this.accounts.getAccounts();
    return { isAccountUser: true, preselected: stored.length === 1 ? stored[0].accountNo : '' };
  }
}
