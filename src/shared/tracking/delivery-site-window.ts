import { DestroyRef, inject, Injectable } from '@angular/core';
import { DEFAULT_VYD_LOCATION_URL } from '@app/core/constants/web-addresses';
import { COUNTRYSETTINGS_VYD_LOCALTION_URL } from '@app/core/country-settings/setting-names';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import { isVydUrl } from '@app/core/utils/shipping-util';
import { BrowserOptions } from '@app/platform/browser/browser-options';
import { BrowserWindow, ClosedBy } from '@app/platform/browser/browser-window';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { isSecureAddress } from '@app/platform/browser/secure-address';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';

const SIGN_IN_PAGE = '/auth/tvex.html';
/** The sign-in page has scripts of its own, which come first. */
const SIGN_IN_DELAY = 500;
/** Stays with the sign-in page in the browser's history, and is what that page then tells. */
const IS_BACK = 'signed-in-before';
/** The site leaves room for a header of its own, which it doesn't show in the app. */
const SITE_STYLE = '.tvex-container { margin-top: 0 !important }';

export interface SiteVisit {
  options: BrowserOptions;
  /** An address from the country's settings: besides the site's own hosts, only its host gets the user's token. */
  signInURL: string;
  /** What the site shows after the sign-in. */
  page: string;
  /** Called when the visit is over, unless the screen has gone before. */
  left: (closedBy: ClosedBy) => unknown;
}

/** Shows the delivery site in the in-app browser, and signs the user in where it asks. A screen provides it, and it closes with that screen. */
@Injectable()
export class DeliverySiteWindow {
  private readonly common = inject(CommonService);
  private readonly globals = inject(Globals);
  private readonly inAppBrowser = inject(InAppBrowser);
  private readonly security = inject(SecurityService);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly scheduler = new Scheduler();

  private browser?: BrowserWindow;
  /** The last page of the site that was shown whole. */
  private currentURL = '';

  constructor() {
    inject(DestroyRef).onDestroy(() => this.closeBrowser());
  }

  open(address: string, visit: SiteVisit): void {
    void this.getCountrySettingsVYDLocation();
    const { userId, vydURL } = this.globals.tempData;
    for (const waiting of [userId, vydURL]) waiting.set(undefined);
    this.setInAppBrowser(address, visit);
  }

  private setInAppBrowser(address: string, visit: SiteVisit): void {
    const browser = this.inAppBrowser.open(address, visit.options);
    this.browser = browser;
    browser.on('loadstart', (url) => {
      this.scheduler.stopAll();
      if (this.isMap(url)) void this.openMap(url, visit);
    });
    browser.on('loadstop', (url) => {
      this.currentURL = url;
      browser.addStyle(SITE_STYLE);
      if (!this.globals.isGuest() && isSignInPage(url, visit.signInURL)) this.scheduler.after(SIGN_IN_DELAY, () => this.signIn(url, visit));
    });
    browser.on('message', (text) => text === IS_BACK && browser.close());
    browser.on('loaderror', (url) => console.error('The delivery site has a page that does not load', url));
    void browser.closed.then((closedBy) => {
      if (browser !== this.browser) return;
      this.browser = undefined;
      visit.left(closedBy);
    });
  }

  private signIn(address: string, { page }: SiteVisit): void {
    const { deliveryPreferenceApiKey: key = '' } = this.globals.generalSettings();
    const jwt = this.security.secureData().accessToken ?? '';
    this.browser?.run(signInScript(address, { key, jwt, page }));
  }

  private isMap(url: string): boolean {
    return verifyVYDLocationURL(url, this.globals.generalSettings().vydLocationURL || DEFAULT_VYD_LOCATION_URL);
  }

  /** Maps have apps of their own. The site would be lost behind the map, so it opens anew where it was. */
  private async openMap(url: string, visit: SiteVisit): Promise<void> {
    this.closeBrowser();
    if (this.currentURL) this.setInAppBrowser(this.currentURL, visit);
    else await visit.left('app');
    await this.systemBrowser.open(url);
  }

  private closeBrowser(): void {
    const browser = this.browser;
    this.browser = undefined;
    browser?.close();
  }

  /** Which map sites there are may have changed; the site opens meanwhile. */
  private async getCountrySettingsVYDLocation(): Promise<void> {
    const names = [COUNTRYSETTINGS_VYD_LOCALTION_URL];
    const settings = await this.common.getCountrySettingsByNameOnline(this.globals.countryCd(), names).catch(() => null);
    if (settings) this.globals.setGeneralSettings({ vydLocationURL: settings[0]?.value ?? '' });
  }
}

/** Whether the page asks for the user's token, and may have it: an encrypted page of the delivery site, or of the host that the country names. */
function isSignInPage(address: string, signInURL: string): boolean {
  const url = URL.parse(address);
  if (!url || !isSecureAddress(url) || !url.pathname.endsWith(SIGN_IN_PAGE)) return false;
  return isVydUrl(address) || url.host === URL.parse(signInURL)?.host;
}

/**
 * Signs the user in on that page, and only there: it may have moved on by the time that this runs. Whoever goes back to it wants to leave
 * the site, and would be led there again.
 */
function signInScript(address: string, values: { key: string; jwt: string; page: string }): string {
  return `(() => {
    const form = document.getElementById('jwtForm');
    if (!form || location.origin !== ${JSON.stringify(new URL(address).origin)}) return;
    if (history.state === ${JSON.stringify(IS_BACK)}) return parent.postMessage(history.state, '*');
    history.replaceState(${JSON.stringify(IS_BACK)}, '');
    for (const [name, value] of Object.entries(${JSON.stringify(values)})) form.elements.namedItem(name).value = value;
    form.submit();
  })()`;
}

/** Whether an address belongs to one of the map sites, which are joined with "^". */
function verifyVYDLocationURL(address: string, mapSites: string): boolean {
  return mapSites.split('^').some((site) => site && address.includes(site));
}
