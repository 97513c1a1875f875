import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { EVENT_QUOTE_SHIPPED } from '@app/core/constants/channels';
import { FEATURE_CODE_SHIPMENTINAPP } from '@app/core/constants/features';
import { INAPPBROWSER_OPTIONS_ANDROID_SECURE } from '@app/core/constants/in-app-browser';
import { UICLIENT_PWA } from '@app/core/constants/payment';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { BrowserWindow } from '@app/platform/browser/browser-window';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { SignInService } from '@app/services/account/sign-in.service';
import { TransIdGenerator } from '@app/services/backend/trans-id-generator';
import { CommonService } from '@app/services/country/common.service';
import { SecurityService } from '@app/services/session/security.service';
import { OutboundRefresh } from '@app/services/shipping/outbound-refresh';
import { webAddress } from '@app/shared/links/outside-links';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { PaymentWindows } from '../payment-windows';
import { handOffAddress } from './hand-off';
import { onMessageOf, PortalRequests } from './portal-requests';

/** How the portal's addresses end when its session is over, and when the user is done with a shipment. */
const EXPIRED = /action=session-?expired$/;
const DONE = /action=(from-?me|home)$/;

/** Hands the creation of a shipment over to the web portal, in the countries that ship there. */
@Injectable({ providedIn: 'root' })
export class PlivexUtil {
  private readonly alerts = inject(AlertUtil);
  private readonly browser = inject(InAppBrowser);
  private readonly common = inject(CommonService);
  private readonly events = inject(Events);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly outbound = inject(OutboundRefresh);
  private readonly requests = inject(PortalRequests);
  private readonly security = inject(SecurityService);
  private readonly signIn = inject(SignInService);
  private readonly transactions = inject(TransIdGenerator);
  private readonly translate = inject(TranslateService);
  private readonly windows = inject(PaymentWindows);

  /** Whether the portal takes over these ways to ship. It doesn't when it has no address. Fails when the backend can't be asked. */
  async getSCEnabledInPlivexStatus(featureCodes: readonly string[]): Promise<boolean> {
    if (!webAddress(this.portal())) return false;
    if (!(await this.features.findCountryBaseFeatureStatus(FEATURE_CODE_SHIPMENTINAPP).catch(() => true))) return false;
    return (await this.common.getIsFeatureEnabledOnline(this.globals.countryCd(), [...featureCodes], UICLIENT_PWA)) === true;
  }

  /** Ends as soon as the portal's window is on its way. */
  async launchPlivexBrowser(quote?: QuotesPageData): Promise<void> {
    if (this.globals.isGuest()) this.transactions.setGuestUserId();
    this.transactions.setTransactionID();
    const visitor = {
      referenceId: this.transactions.getFinalTransactionID(),
      token: await this.generatePlivexUserToken(),
      langCd: this.globals.currentUser().userLanguageCode,
      countryCd: this.globals.countryCd(),
    };
    const window = this.browser.open(handOffAddress(this.portal(), visitor, quote), {
      ...INAPPBROWSER_OPTIONS_ANDROID_SECURE,
      ...this.windows.titled(this.translate.instant('common_createShipment')),
      ...this.windows.askingBeforeClosing('walkflow_sureLeaveNoComma'),
      injectpostmessagecapability: 'yes',
      injectblobtodataurlcapability: 'yes',
    });
    this.watch(window, new URL(this.portal()), quote);
  }

  private watch(window: BrowserWindow, portal: URL, quote?: QuotesPageData): void {
    onMessageOf(window, portal, (message) => void this.requests.answer(message, { window, portal }));
    window.on('loadstart', (address) => {
      const action = DONE.exec(address)?.[1];
      if (action) this.comeBack(action, quote);
      if (action || isCloseAddress(address, portal)) window.close();
    });
    window.on('loadstop', (address) => {
      if (isCloseAddress(address, portal)) window.close();
    });
    void window.closed.then((closedBy) => {
      if (closedBy === 'failure') void this.alerts.showAlert('clickflow_serviceError', 'clickflow_serviceErrorDesc');
    });
  }

  private comeBack(action: string, quote?: QuotesPageData): void {
    if (!this.globals.isGuest()) this.outbound.refresh();
    if (quote) this.events.publish(EVENT_QUOTE_SHIPPED, true);
    if (action === 'fromme') void this.navigator.root('/side-menu/dashboard/from-me');
    else if (action === 'home' && quote) void this.navigator.root('/side-menu');
  }

  /** Without a token the portal takes the user for a guest. */
  private async generatePlivexUserToken(): Promise<string> {
    if (this.globals.isGuest() || !this.security.secureData().accessToken) return '';
    const reply = await patiently(() => this.signIn.getInAppBrowserJWTForPlivex()).catch(() => null);
    return reply?.access_token ?? '';
  }

  private portal(): string {
    return this.globals.generalSettings().scPlivexRedirectURL.trim();
  }
}

/** The portal's start pages and the end of its session: the user has left the shipment. */
function isCloseAddress(address: string, portal: URL): boolean {
  const page = URL.parse(address);
  if (!page) return false;
  const isBare = !page.search && !page.hash;
  const isStartPage = page.pathname.endsWith('/pwa-ui') || (page.hostname === portal.hostname && page.pathname === '/');
  return page.href === portal.href || (isBare && isStartPage) || EXPIRED.test(page.href);
}
