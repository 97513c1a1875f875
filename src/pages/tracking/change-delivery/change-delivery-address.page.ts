import { Component, DestroyRef, inject, input, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import { getBuildInformation } from '@app/core/utils/device-util';
import { getLanguageCodeForVYD } from '@app/core/utils/language-code-util';
import { BrowserWindow, ClosedBy } from '@app/platform/browser/browser-window';
import { DeviceInfo } from '@app/platform/device-info';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { NetworkState } from '@app/platform/network-state';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { checkURLType, isSignInPage, pageOf, prepareFinalURL, SHIPMENT_PAGE, signInScript, verifyVYDLocationURL } from './delivery-address';

/** The sign-in page has scripts of its own, which come first. */
const SIGN_IN_DELAY = 500;
/** The site leaves room for a header of its own, which it doesn't show in the app. */
const SITE_STYLE = '.tvex-container { margin-top: 0 !important }';

/** Takes the receiver to the site that changes deliveries, signed in where the country allows it, and closes when the site is left. */
@Component({
  selector: 'app-change-delivery-address',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, LoadingComponent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header back [heading]="'changedelivery_titleHeader' | translate" />
    <ion-content>
      @if (isNetworkFailed()) {
        <app-empty-state icon="offline" [heading]="'common_serverError' | translate">
          <button appButton (click)="load()">{{ 'common_tap' | translate }}</button>
        </app-empty-state>
      } @else {
        <app-loading page />
      }
    </ion-content>
  `,
})
export class ChangeDeliveryAddressPage implements OnInit {
  private readonly common = inject(CommonService);
  private readonly device = inject(DeviceInfo);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly inAppBrowser = inject(InAppBrowser);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly security = inject(SecurityService);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly translate = inject(TranslateService);
  private readonly scheduler = new Scheduler();

  readonly shipmentTemp = input.required<Inputs<'change-delivery-address'>['shipmentTemp']>();
  readonly requireSecureBrowser = input(false);

  protected readonly isNetworkFailed = signal(false);
  private browser?: BrowserWindow;
  /** The last page of the site that was shown whole. */
  private currentURL = '';

  constructor() {
    inject(DestroyRef).onDestroy(() => this.closeBrowser());
  }

  ngOnInit(): void {
    this.load();
  }

  protected load(): void {
    const { vydLink } = this.shipmentTemp();
    this.isNetworkFailed.set(!this.network.online() || !vydLink);
    if (this.isNetworkFailed()) return;
    void this.getCountrySettingsVYDLocation();
    const { pushType, userId, vydURL } = this.globals.tempData;
    for (const waiting of [pushType, userId, vydURL]) waiting.set(undefined);
    this.setInAppBrowser(this.entersSignedIn() ? this.domainURL() : this.completed(checkURLType(vydLink)));
  }

  private entersSignedIn(): boolean {
    const isOn = this.globals.generalSettings().vydNewIframeFlag === AppConstants.INDICATOR_YES;
    return !this.globals.isGuest() && isOn && !!this.domainURL() && !!pageOf(this.shipmentTemp());
  }

  /** Where the delivery site signs users in. */
  private domainURL(): string {
    const { userCountryCd = '' } = this.globals.currentUser();
    return this.globals.generalSettings().deliveryPreferenceURL?.replace('{countryCd}', userCountryCd.toLowerCase()) ?? '';
  }

  private completed(address: string): string {
    const { userCountryCd = '', userLanguageCode = '' } = this.globals.currentUser();
    const locale = `${getLanguageCodeForVYD(userCountryCd, userLanguageCode).toLowerCase()}-${userCountryCd}`;
    return prepareFinalURL(address, locale, getBuildInformation(this.device));
  }

  private setInAppBrowser(address: string): void {
    const isSecure = this.requireSecureBrowser() && this.globals.generalSettings().showPaymentURL === AppConstants.INDICATOR_YES;
    const browser = this.inAppBrowser.open(address, {
      ...(isSecure
        ? AppConstants.INAPPBROWSER_OPTIONS_ANDROID_CHANGEDELIVERY_SECURE
        : AppConstants.INAPPBROWSER_OPTIONS_ANDROID_CHANGEDELIVERY),
      windowtitlecaption: this.translate.instant('changedelivery_titleHeader'),
    });
    this.browser = browser;
    browser.on('loadstart', (url) => {
      this.scheduler.stopAll();
      if (this.isMap(url)) void this.openMap(url);
    });
    browser.on('loadstop', (url) => {
      this.currentURL = url;
      browser.addStyle(SITE_STYLE);
      if (!this.globals.isGuest() && isSignInPage(url, this.domainURL())) this.scheduler.after(SIGN_IN_DELAY, () => this.signIn(url));
    });
    browser.on('loaderror', (url) => console.error('The delivery site has a page that does not load', url));
    void browser.closed.then((closedBy) => {
      if (browser === this.browser) void this.leave(closedBy);
    });
  }

  private signIn(address: string): void {
    const { deliveryPreferenceApiKey: key = '' } = this.globals.generalSettings();
    const jwt = this.security.secureData().accessToken ?? '';
    const page = pageOf(this.shipmentTemp()) || SHIPMENT_PAGE;
    this.browser?.run(signInScript(address, { key, jwt, page: this.completed(page) }));
  }

  private isMap(url: string): boolean {
    return verifyVYDLocationURL(url, this.globals.generalSettings().vydLocationURL || AppConstants.DEFAULT_VYD_LOCATION_URL);
  }

  /** Maps have apps of their own. The site would be lost behind the map, so it opens anew where it was. */
  private async openMap(url: string): Promise<void> {
    this.closeBrowser();
    if (this.currentURL) this.setInAppBrowser(this.currentURL);
    else await this.leave('app');
    await this.systemBrowser.open(url);
  }

  private closeBrowser(): void {
    const browser = this.browser;
    this.browser = undefined;
    browser?.close();
  }

  private async leave(closedBy: ClosedBy): Promise<void> {
    this.browser = undefined;
    if (closedBy === 'failure') return this.isNetworkFailed.set(true);
    await this.overlays.close('change-delivery-address');
    if (this.shipmentTemp().type !== AppConstants.CHANGEDELIVERY_TYPE_TRACKDETAILS)
      this.events.publish(AppConstants.EVENT_EXIT_CHANGEDELIVERY);
  }

  /** Which map sites there are may have changed; the site opens meanwhile. */
  private async getCountrySettingsVYDLocation(): Promise<void> {
    const names = [AppConstants.COUNTRYSETTINGS_VYD_LOCALTION_URL];
    const settings = await this.common.getCountrySettingsByNameOnline(this.globals.countryCd(), names).catch(() => null);
    if (settings) this.globals.setGeneralSettings({ vydLocationURL: settings[0]?.value ?? '' });
  }
}
