import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { ServicePointLocatorParams } from '@app/core/records/service-point-locator-params';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { NetworkState } from '@app/platform/network-state';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { Analytics } from '@app/telemetry/analytics';
import { CrashLog } from '@app/telemetry/crash-log';
import { CommonService } from '@app/services/country/common.service';
import { LocationAccessService } from '@app/shared/permissions/location-access.service';
import { LocatorAddress, SearchPlace } from '@app/services/places/locator-address';
import { LOCATOR_SETTINGS } from '@app/services/places/locator-settings';

/** Pages that know another country than the user's. */
const FOREIGN_PAGES: readonly unknown[] = [AppConstants.PAGE_RATESANDTRANSIT, AppConstants.PAGE_SHIPMENTCREATIONDROPOFF];

const CONTEXT = {
  [AnalyticsConstants.CTX_DATA_MODULE]: AppConstants.ADOBE_MODULE_LOKRA,
  [AnalyticsConstants.CTX_DATA_SUB_MODULE]: AppConstants.ADOBE_SUBMODULE_SERVICEPOINTLOCATOR,
  [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: '-',
};

/** Opens the service point locator in a window of its own, for countries that don't have it as a page of the app. */
@Injectable({ providedIn: 'root' })
export class ServicePointLocatorUtil {
  private readonly access = inject(LocationAccessService);
  private readonly address = inject(LocatorAddress);
  private readonly addresses = inject(UserAddressDao);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(Analytics);
  private readonly browser = inject(InAppBrowser);
  private readonly common = inject(CommonService);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly translate = inject(TranslateService);
  private readonly launching = new Attempt();

  /** Shows the locator the way the user's country wants it: as a page of the app, or in a window of its own. */
  async open(params: ServicePointLocatorParams): Promise<void> {
    if (this.isFramed()) await this.navigator.forward('/service-point-locator', params);
    else await this.launchLOKRABrowser(params);
  }

  /** The same while a shipment is made: a drawer takes the page's place. `exitCallback` runs when either has closed. */
  async openForShipment(data: ServicePointLocatorParams): Promise<void> {
    if (!this.isFramed()) return this.launchLOKRABrowser(data);
    await this.overlays.drawer('shipment-creation-findservicepoint', { data });
    data.exitCallback?.();
  }

  /** Ends when the window is open, or the user knows why there is none. */
  launchLOKRABrowser(params: ServicePointLocatorParams): Promise<void> {
    return this.launching.run(() => this.launch(params));
  }

  private async launch(params: ServicePointLocatorParams): Promise<void> {
    this.analytics.trackState(AppConstants.ADOBE_MODULE_LOKRA, CONTEXT);
    if (!this.network.online()) return this.alerts.showAlertToast('common_lostConnection');
    const mayLocate = !FOREIGN_PAGES.includes(params.page) && (await this.access.checkShowLocationAccessPopover('LOKRA'));
    const url = await this.alerts.while(async () => {
      await this.getLOKRACountrySettings(params);
      return this.address.generateURL(params, await this.findPlace(params, mayLocate));
    });
    this.openLocatorWindow(url, params.exitCallback);
  }

  /** Keeps what the locator needs of the shipment's country. What can't be had stays as it was. */
  async getLOKRACountrySettings({ page, countryCd }: ServicePointLocatorParams): Promise<void> {
    if (!FOREIGN_PAGES.includes(page) || !countryCd) return;
    const settings = await this.common.getCountrySettingsByNameOnline(countryCd, Object.keys(LOCATOR_SETTINGS)).catch(() => null);
    const known = (settings ?? []).filter(({ name }) => name in LOCATOR_SETTINGS);
    this.globals.setGeneralSettings(Object.fromEntries(known.map(({ name, value }) => [LOCATOR_SETTINGS[name], value])));
  }

  /** Where the user is, else the user's default address. */
  async findPlace({ page }: ServicePointLocatorParams, mayLocate: boolean): Promise<SearchPlace> {
    if (FOREIGN_PAGES.includes(page)) return {};
    const here = mayLocate ? await this.access.getCurrentLocation('LOKRA') : undefined;
    if (here) return { here };
    const addresses = await this.addresses.getUserAddress().catch((error: unknown) => {
      this.crashLog.logError('ServicePointLocator', 'ServicePointLocator:generatePIN()', error);
      return [];
    });
    return addresses.findLast(({ isDefault }) => isDefault === AppConstants.INDICATOR_YES) ?? {};
  }

  private isFramed(): boolean {
    return this.globals.generalSettings().enableIframeLOKRA === AppConstants.INDICATOR_YES;
  }

  private openLocatorWindow(url: string, exitCallback?: () => void): void {
    const window = this.browser.open(url, {
      ...AppConstants.INAPPBROWSER_OPTIONS_ANDROID,
      windowtitlecaption: this.translate.instant('servicepoint_title2'),
    });
    window.on('message', (text) => {
      const [, link] = text.split(AppConstants.EVENT_LAUNCHEXTBROWSER, 2);
      if (link) this.systemBrowser.open(link).catch((error: unknown) => console.error('The locator named no web page', error));
    });
    void window.closed.then((closedBy) => {
      if (closedBy === 'failure') void this.alerts.showAlert('common_titleError', 'common_serverError');
      this.analytics.trackAction(AnalyticsConstants.ACTION_GO_BACK, CONTEXT);
      exitCallback?.();
    });
  }
}
