import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { INAPPBROWSER_OPTIONS_ANDROID } from '@app/core/constants/in-app-browser';
import * as Outside from '@app/core/constants/outside-events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { getTodayForFileName } from '@app/core/utils/date-now';
import dayjs from '@app/core/utils/dayjs';
import { transformTitleCase } from '@app/core/utils/string-util';
import { BrowserOptions } from '@app/platform/browser/browser-options';
import { BrowserWindow } from '@app/platform/browser/browser-window';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { isSecureAddress } from '@app/platform/browser/secure-address';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { Calendar } from '@app/platform/calendar';
import { fromBase64 } from '@app/platform/media/base64';
import { Files } from '@app/platform/media/files';
import { CacheService } from '@app/services/country/cache.service';
import { webAddress } from '@app/shared/links/outside-links';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { leadsTo, PaymentWindows } from '../payment-windows';

/** The portal's window, and the address under which the portal stands. */
interface OpenPortal {
  window: BrowserWindow;
  portal: URL;
}

const PDF = 'data:application/pdf;base64,';
const REMINDERS = [30, 10];

/** Hears a window's messages only while it shows a page of the given site: any other page could post the same. */
export function onMessageOf(window: BrowserWindow, site: URL, handle: (message: string) => void): void {
  let isOnSite = true;
  window.on('loadstart', (address) => (isOnSite = URL.parse(address)?.origin === site.origin));
  window.on('message', (message) => isOnSite && handle(message));
}

/** Does what the portal's page asks of the app: open a document, a link or a payment, or add an event to the calendar. */
@Injectable({ providedIn: 'root' })
export class PortalRequests {
  private readonly alerts = inject(AlertUtil);
  private readonly browser = inject(InAppBrowser);
  private readonly cache = inject(CacheService);
  private readonly calendar = inject(Calendar);
  private readonly files = inject(Files);
  private readonly globals = inject(Globals);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly translate = inject(TranslateService);
  private readonly windows = inject(PaymentWindows);

  async answer(message: string, from: OpenPortal): Promise<void> {
    if (message.startsWith(PDF)) return this.openPDF(message.slice(PDF.length));
    const { url, title, callBackUrl } = readRequest(message);

    const payment = addressAfter(Outside.EVENT_LAUNCHPAYMENTEXTBROWSER_PLIVEX, url);
    const closure = addressAfter(Outside.EVENT_LAUNCHPAYMENTEXTBROWSER_PAY_CLOSURE_PLIVEX, callBackUrl);
    if (payment) return this.launchSeparateInAppBrowserForPayment(payment, title, closure, from);

    const link = addressAfter(Outside.EVENT_LAUNCHEXTBROWSER_PLIVEX, url);
    if (link?.href.includes('locator')) this.openLocator(link);
    else if (link?.href.includes('action=addtocalendar')) await this.addEventToCalendar(title, link);
    else if (link) this.launchSeparateInAppBrowser(link, this.plainWindow(title));
  }

  /** The locator is told how to ask for the phone's own browser. */
  private openLocator({ href }: URL): void {
    const locator = new URL(`${href}&${Outside.EVENT_PARAM_EVENTIDENTIFIER}=${Outside.EVENT_LAUNCHEXTBROWSER}&`);
    this.launchSeparateInAppBrowser(locator, this.plainWindow(this.translate.instant('servicepoint_title2')));
  }

  private plainWindow(title: string): BrowserOptions {
    return { ...INAPPBROWSER_OPTIONS_ANDROID, ...this.windows.titled(title), injectpostmessagecapability: 'yes' };
  }

  /** Pages without encryption, and those that the page asks for, go to the phone's own browser. */
  private launchSeparateInAppBrowser(page: URL, options: BrowserOptions): BrowserWindow {
    const window = this.browser.open(page.href, options);
    window.on('loadstart', (address) => {
      const next = webAddress(address);
      if (!next || isSecureAddress(next)) return;
      this.openOutside(next);
      window.run('history.back();');
    });
    onMessageOf(window, page, (message) => {
      const link = addressAfter(Outside.EVENT_LAUNCHEXTBROWSER, message);
      if (link) this.openOutside(link);
    });
    return window;
  }

  /** Whichever way the payment ends, the portal is sent to the address at which it learns of that. */
  private async launchSeparateInAppBrowserForPayment(page: URL, title: string, closure: URL | undefined, from: OpenPortal): Promise<void> {
    const window = this.launchSeparateInAppBrowser(page, this.windows.options(title));
    const loaded: URL[] = [];
    let end: URL | undefined;
    window.on('loadstart', (address) => {
      const next = URL.parse(address);
      if (!next) return;
      loaded.push(next);
      if (!isSecureAddress(next) || !(closure ? leadsTo(address, closure.href) : next.host === from.portal.host)) return;
      end = next;
      window.close();
    });
    await window.closed;
    const linkChanged = loaded.at(0)?.href !== loaded.at(-1)?.href;
    const callback = end ? callbackAddress(end, '') : callbackAddress(closure ?? from.portal, `payment=${linkChanged}`);
    from.window.run(`location.href = ${JSON.stringify(callback)};`);
  }

  private openOutside({ href }: URL): void {
    this.systemBrowser.open(href).catch((error: unknown) => console.error('A link was not opened:', failureCode(error)));
  }

  private async openPDF(content: string): Promise<void> {
    try {
      const name = `${this.translate.instant('fromme_trevikexpress')} ${getTodayForFileName()}.pdf`;
      await this.files.open(name, fromBase64(content, 'application/pdf'));
    } catch (error) {
      await this.alerts.showSystemError('PlivexUtil', 'PlivexUtil:openPDF()', error);
    }
  }

  private async addEventToCalendar(title: string, { searchParams }: URL): Promise<void> {
    const [start, end] = ['startDate', 'endDate'].map((name) => dayjs(searchParams.get(name)).startOf('day').toDate());
    const location = transformTitleCase(this.cache.getCountryNameByCode(this.globals.countryCd()));
    await this.calendar
      .add({ title, location, start, end, reminders: REMINDERS })
      .catch((error: unknown) => console.error('The event was not added:', failureCode(error)));
  }
}

/** What isn't a text in the message counts as empty, and so does all of a message that isn't JSON. */
function readRequest(message: string): Record<'url' | 'title' | 'callBackUrl', string> {
  const text = (value: unknown) => (typeof value === 'string' ? value : '');
  try {
    const { url, title, callBackUrl } = JSON.parse(message) as Record<string, unknown>;
    return { url: text(url), title: text(title), callBackUrl: text(callBackUrl) };
  } catch {
    return { url: '', title: '', callBackUrl: '' };
  }
}

/** The web address that follows the prefix in a text. */
function addressAfter(prefix: string, text: string): URL | undefined {
  const start = text.indexOf(prefix);
  return start < 0 ? undefined : webAddress(text.slice(start + prefix.length));
}

function callbackAddress({ origin, pathname, search }: URL, extra: string): string {
  return `${origin}${pathname}${search ? `${search}&` : '?'}showHeader=false&${extra}`;
}
