import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { INAPPBROWSER_OPTIONS_ANDROID } from '@app/core/constants/in-app-browser';
import { Globals } from '@app/core/globals/globals';
import { Failure } from '@app/core/failure';
import { homeOrigin } from '@app/core/settings';
import { toBase64 } from '../media/base64';
import type { BrowserFrameComponent } from './browser-frame.component';
import { BrowserOptions } from './browser-options';
import { BrowserControls, BrowserWindow } from './browser-window';
import { Panels } from '../panel/panels';
import { isPartnerPage } from './partner-page';
import { isSecureAddress } from './secure-address';
import { SystemBrowser } from './system-browser';

/** Shows web pages above the app and tells what happens in them. */
@Injectable({ providedIn: 'root' })
export class InAppBrowser {
  private readonly globals = inject(Globals);
  private readonly panels = inject(Panels);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly frames = new Set<BrowserFrameComponent>();
  /** Windows on their way to the screen, by address. */
  private readonly opening = new Map<string, BrowserWindow>();

  constructor() {
    // the first to listen, so that a framed page is heard only by whoever opened it
    addEventListener('message', (event) => {
      if ([...this.frames].some((frame) => frame.hear(event))) event.stopImmediatePropagation();
    });
  }

  /**
   * Opens a web page, and only once when a link is tapped twice. One without encryption goes to the system's own browser, and
   * mail and phone links to their apps.
   */
  open(address: string, options: BrowserOptions = {}): BrowserWindow {
    const opening =
      this.opening.get(address) ??
      new BrowserWindow((window) => this.openPage(window, address, options).finally(() => this.opening.delete(address)));
    this.opening.set(address, opening);
    return opening;
  }

  /**
   * Opens a link that stands in a text. A phone's window hands position and camera to every page in it, so there only the carrier's and
   * its partners' open in the app.
   */
  openLink(address: string): BrowserWindow {
    const url = URL.parse(address, homeOrigin);
    const isStranger = !!url && Capacitor.isNativePlatform() && !isPartnerPage(url, this.globals.generalSettings());
    return isStranger
      ? new BrowserWindow((window) => this.openOutside(window, url.href))
      : this.open(address, INAPPBROWSER_OPTIONS_ANDROID);
  }

  /** Opens a page from memory. It can reach nothing of the app; its address is "about:document" and the hash that it sets. */
  openDocument(html: string, options: BrowserOptions = {}): BrowserWindow {
    return new BrowserWindow(async (window) => {
      const { default: script } = await import('../frame.js', { with: { loader: 'text' } });
      const page = `<!doctype html><script data-trust="${location.origin}">${script}</script>${html}`;
      return this.openFrame(window, `data:text/html;charset=utf-8;base64,${await toBase64(new Blob([page]))}`, options);
    });
  }

  private async openPage(window: BrowserWindow, address: string, options: BrowserOptions): Promise<BrowserControls> {
    const url = URL.parse(address, homeOrigin);
    if (!address || !url) throw new Failure('address');
    if (!isSecureAddress(url)) return this.openOutside(window, url.href);
    if (!Capacitor.isNativePlatform()) return this.openFrame(window, url.href, options);
    const { openPhoneWindow } = await import('./phone-window');
    return openPhoneWindow(window, url.href, options);
  }

  private async openFrame(window: BrowserWindow, address: string, options: BrowserOptions): Promise<BrowserControls> {
    const { BrowserFrameComponent } = await import('./browser-frame.component');
    const frame = this.panels.open(BrowserFrameComponent, { window, address, options });
    this.frames.add(frame.instance);
    frame.instance.done.subscribe((closedBy) => {
      this.frames.delete(frame.instance);
      frame.destroy();
      window.end(closedBy);
    });
    return frame.instance;
  }

  private async openOutside(window: BrowserWindow, address: string): Promise<BrowserControls> {
    await this.systemBrowser.open(address);
    window.end('outside');
    return OUT_OF_REACH;
  }
}

const nothing = () => undefined;
const OUT_OF_REACH: BrowserControls = { show: nothing, close: nothing, run: nothing, addStyle: nothing };
