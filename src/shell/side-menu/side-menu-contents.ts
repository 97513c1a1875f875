import { computed, inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { CommonService } from '@app/services/country/common.service';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { SecurityService } from '@app/services/session/security.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { entriesOf, SideMenuEntry } from './side-menu-entries';

const HOME: SideMenuEntry = { code: '', title: 'common_home', icon: 'home', path: '/side-menu/dashboard' };

const WAYBILL_OPTIONS: readonly string[] = [AppConstants.SCHEDULE_PICKUP_OPTION_WAYBILL, AppConstants.SCHEDULE_PICKUP_OPTION_WAYBILLACCNO];

/** What the side menu leads to, for this user in this country. */
@Injectable({ providedIn: 'root' })
export class SideMenuContents {
  private readonly accounts = inject(ExpressAccountService);
  private readonly common = inject(CommonService);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly security = inject(SecurityService);
  private readonly latest = new Latest();
  private readonly all = signal<readonly SideMenuEntry[]>([]);
  private readonly enableExpressAccount = signal(false);
  /** The documents may still be on their way, which the rest of the menu doesn't wait for. */
  private readonly hasFraudWarning = signal(false);

  /** A pickup can be booked by waybill, or by an account number where the country has them. */
  private readonly accNoEnabled = computed(() => {
    const option = this.globals.generalSettings().schedulepickupOption.toLowerCase();
    if (option === AppConstants.SCHEDULE_PICKUP_OPTION_ACCNO.toLowerCase()) return this.enableExpressAccount();
    return WAYBILL_OPTIONS.some((other) => other.toLowerCase() === option);
  });

  /** The way home, as long as there is nothing else. */
  readonly entries = computed(() => {
    const shown = this.all().filter((entry) => this.isShown(entry));
    return this.all().length ? shown : [HOME];
  });

  /** Reads what the phone knows by now; the menu stays as it is when that can't be read. */
  async refresh(): Promise<void> {
    const call = this.latest.next();
    void this.findFraudWarning().then((link) => call.aborted || this.hasFraudWarning.set(!!link));
    try {
      const enableExpressAccount = await this.features.findCountryBaseFeatureStatus(AppConstants.FEATURES_EXPRESS_ACCOUNT);
      const entries = await this.retreiveMenuData();
      if (call.aborted) return;
      this.enableExpressAccount.set(enableExpressAccount);
      this.all.set(entries);
    } catch (error) {
      console.error('The side menu was not read', error);
    }
  }

  /** The address of the page that warns of fraud in the carrier's name. */
  async findFraudWarning(): Promise<string | undefined> {
    const documents = await this.common.getLegalInfoOffline(false).catch(() => []);
    return documents.find(({ type }) => type === AppConstants.LEGALS_TYPE_FA)?.link;
  }

  private isShown({ code }: SideMenuEntry): boolean {
    if (code === AppConstants.FEATURE_CODE_INVORA) return !this.globals.isGuest();
    if (code === AppConstants.FEATURE_CODE_FRAUDAWARENESS) return this.hasFraudWarning();
    const isPickup = code === AppConstants.FEATURE_CODE_SCHEDULEPICKUP || code === AppConstants.FEATURE_CODE_SCHEDULEPICKUPGUEST;
    return !isPickup || this.accNoEnabled();
  }

  private async retreiveMenuData(): Promise<SideMenuEntry[]> {
    const features = await this.features.getMenuFeatures();
    const { samePickupDropoffRate, twoStepLegalSettings } = this.globals.generalSettings();
    return entriesOf(features, {
      signedIn: this.security.userAlreadyLogin(),
      hasCustomerAccount: await this.hasCustomerAccount(),
      samePickupDropoffRate: samePickupDropoffRate !== AppConstants.INDICATOR_NO,
      hasFraudWarning: twoStepLegalSettings !== AppConstants.INDICATOR_YES,
    });
  }

  private async hasCustomerAccount(): Promise<boolean> {
    return !this.globals.isGuest() && (await this.accounts.getTrevikExpressAccountListDb()).length > 0;
  }
}
