import { inject, Injectable } from '@angular/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { DocumentBrowser } from '@app/shared/links/document-browser';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { Address, Navigator } from '@app/ui/navigation/navigator';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { BillingPortal } from '@app/shared/billing/billing-portal';
import { SideMenuContents } from './side-menu-contents';
import { SideMenuEntry } from './side-menu-entries';

/** Opens what an entry of the side menu leads to: a page of the app, after a check where it needs one, or a web page. */
@Injectable({ providedIn: 'root' })
export class EntryOpener {
  private readonly analytics = injectPageAnalytics(AppConstants.ADOBE_MODULE_FRAUD);
  private readonly billing = inject(BillingPortal);
  private readonly browser = inject(DocumentBrowser);
  private readonly consent = inject(ConsentUtils);
  private readonly contents = inject(SideMenuContents);
  private readonly globals = inject(Globals);
  private readonly locator = inject(ServicePointLocatorUtil);
  private readonly navigator = inject(Navigator);

  async openPage({ code, path }: SideMenuEntry): Promise<void> {
    const { enableIframeLOKRA, phoneNumberFromMenuDisplay } = this.globals.generalSettings();
    if (!path) return this.openFraudWarning();
    if (code === AppConstants.FEATURE_CODE_SERVICEPOINTLOCATOR && enableIframeLOKRA !== AppConstants.INDICATOR_YES)
      return this.locator.launchLOKRABrowser({});

    if (code === AppConstants.FEATURE_CODE_INVORA) await this.billing.open();
    else if (path === '/schedule-pickup-account') await this.openWithConsent(code, path);
    else await this.navigator.forward(path, { isFromSideMenu: false, phoneNumberFromMenuDisplay });
  }

  private async openFraudWarning(): Promise<void> {
    this.analytics.trackState(AppConstants.ADOBE_MODULE_FRAUD, {
      [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: AnalyticsConstants.CTX_DATA_NAVIGATE_FROM_OPTIONS.SIDEMENU,
    });
    const address = await this.contents.findFraudWarning();
    if (address) void this.browser.open(address);
  }

  private async openWithConsent(code: string, path: Address): Promise<void> {
    if (await this.consent.validateAndTriggerUserConsent(code)) await this.navigator.forward(path);
  }
}
