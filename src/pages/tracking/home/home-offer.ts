import { inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { SecurityService } from '@app/services/session/security.service';
import { ShippingOffer, ShippingOffers } from '@app/services/shipping/shipping-offers.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';

/** What the home page offers by what the phone knows. The side menu around the page asks the backend for the user's accounts. */
@Injectable()
export class HomeOffer {
  private readonly accounts = inject(ExpressAccountService);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly offers = inject(ShippingOffers);
  private readonly security = inject(SecurityService);
  private readonly sync = inject(DataSyncService);
  private readonly latest = new Latest();
  private expressAccUser = false;

  private readonly found = signal<ShippingOffer | undefined>(undefined);
  readonly current = this.found.asReadonly();

  async refreshHomePageOptions(): Promise<void> {
    const call = this.latest.next();
    const expressAccUser = await this.isExpressAccUser();
    const offer = await this.offers.find(expressAccUser);
    if (call.aborted) return;
    this.expressAccUser = expressAccUser;
    this.found.set(offer);
    const hasSplitRates = this.globals.generalSettings().samePickupDropoffRate === AppConstants.INDICATOR_NO;
    if (!hasSplitRates || expressAccUser) return;
    this.globals.setGeneralSettings({ countryRatesShipmentCategory: categoryOf(offer) });
    void this.sync.adhocSync(SyncModules.RATESPACKAGES);
  }

  /** Another number of accounts changes nothing: the first and the last one do. */
  async refreshForAccounts(): Promise<void> {
    if ((await this.isExpressAccUser()) !== this.expressAccUser) await this.refreshHomePageOptions();
  }

  private async isExpressAccUser(): Promise<boolean> {
    if (!this.security.userAlreadyLogin()) return false;
    if (!(await this.features.findCountryBaseFeatureStatus(AppConstants.FEATURES_EXPRESS_ACCOUNT))) return false;
    const accounts = await this.accounts.getTrevikExpressAccountListDb().catch(() => []);
    return accounts.length > 0;
  }
}

/** The shipments whose package types a quote needs. */
function categoryOf({ enabledClickFlow, enabledWalkFlow }: ShippingOffer): string {
  if (enabledClickFlow === enabledWalkFlow) return 'ALL';
  return enabledClickFlow ? AppConstants.SHIPMENTINSURANCE_TYPE_CLICKFLOW : AppConstants.SHIPMENTINSURANCE_TYPE_WALKFLOW;
}
