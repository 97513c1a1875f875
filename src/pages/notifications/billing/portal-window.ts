import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { INAPPBROWSER_OPTIONS_ANDROID, INAPPBROWSER_OPTIONS_ANDROID_SECURE } from '@app/core/constants/in-app-browser';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import { extractHostnameFromLink } from '@app/core/utils/shipping-util';
import { BrowserOptions } from '@app/platform/browser/browser-options';
import { BrowserWindow } from '@app/platform/browser/browser-window';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { portalPage } from '@app/shared/billing/portal-page';
import { PaymentWindows } from '@app/shared/shipment/payment-windows';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** The portal doesn't tell when it has signed the user in, so it is given this long. */
const SIGN_ON_TIME = 5000;

/** The one browser window with the billing portal. It outlives the page that opens it. */
@Injectable({ providedIn: 'root' })
export class PortalWindow {
  private readonly alerts = inject(AlertUtil);
  private readonly browser = inject(InAppBrowser);
  private readonly globals = inject(Globals);
  private readonly translate = inject(TranslateService);
  private readonly windows = inject(PaymentWindows);
  private readonly scheduler = new Scheduler();
  private window?: BrowserWindow;

  /** Opens the address that signs the user in, and goes on to the link that waits, if there is one. Ends when the window has closed. */
  async open(loginURL: string): Promise<void> {
    const link = this.takeWaitingLink();
    const window = this.browser.open(loginURL, this.options(loginURL));
    if (window !== this.window) this.window?.close();
    this.window = window;

    const dropJump = link ? this.scheduler.after(SIGN_ON_TIME, () => window.run(`location.href = ${JSON.stringify(link)};`)) : undefined;
    const closedBy = await window.closed;
    dropJump?.();
    if (closedBy === 'failure') await this.alerts.showAlert('common_titleError', 'common_serverError');
  }

  /** What another user wanted to see stays closed. */
  private takeWaitingLink(): string | undefined {
    const { invoraURL, needToInvoraURL, pushType, userId } = this.globals.tempData;
    const isOwn = userId() === this.globals.currentUser().userId;
    const link = needToInvoraURL() && isOwn ? portalPage(invoraURL() ?? '') : undefined;
    needToInvoraURL.set(false);
    for (const waiting of [invoraURL, pushType, userId]) waiting.set(undefined);
    return link;
  }

  private options(address: string): BrowserOptions {
    const showsHost = this.globals.generalSettings().showPaymentURL === 'Y';
    return {
      ...(showsHost ? INAPPBROWSER_OPTIONS_ANDROID_SECURE : INAPPBROWSER_OPTIONS_ANDROID),
      ...this.windows.titled(this.translate.instant('common_invora')),
      ...this.windows.askingBeforeClosing('invora_inappbrowser_exit'),
      closebuttonconfirmationmsg: this.translate.instant('invora_inappbrowser_confirmation'),
      paymentgatewaystring: extractHostnameFromLink(address),
    };
  }
}
