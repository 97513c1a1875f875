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
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { Analytics } from '@app/telemetry/analytics';
import { LocatorSearch } from './locator-search';

/** What a message of the locator begins with when it wants a link opened outside the app. */
const MARKER = AppConstants.EVENT_LAUNCHEXTBROWSER;

const CONTEXT = {
  [AnalyticsConstants.CTX_DATA_MODULE]: AppConstants.ADOBE_MODULE_LOKRA,
  [AnalyticsConstants.CTX_DATA_SUB_MODULE]: AppConstants.ADOBE_SUBMODULE_SERVICEPOINTLOCATOR,
  [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: '-',
};

/** Opens the service point locator: inside the app, or in a window of its own where the country wants that. */
@Injectable({ providedIn: 'root' })
export class ServicePointLocatorUtil {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(Analytics);
  private readonly browser = inject(InAppBrowser);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly search = inject(LocatorSearch);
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
    const url = await this.search.addressFor('window', params, (work) => this.alerts.while(work));
    this.openLocatorWindow(url, params.exitCallback);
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
      const link = text.startsWith(MARKER) ? text.slice(MARKER.length) : '';
      if (URL.canParse(link))
        this.systemBrowser.open(link).catch((error: unknown) => console.error('The link of the locator was not opened', error));
    });
    void window.closed.then((closedBy) => {
      if (closedBy === 'failure') void this.alerts.showAlert('common_titleError', 'common_serverError');
      this.analytics.trackAction(AnalyticsConstants.ACTION_GO_BACK, CONTEXT);
      exitCallback?.();
    });
  }
}
