/*
 * Replaces window.open and listens for clicks on the document, and leads both into one method,
 * where the target decides: the system target goes to the system browser, everything else to the
 * in-app browser.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { SystemBrowser } from '@app/platform/browser/system-browser';

/** Whatever would open a window, a script as well as a link in a text from the backend, opens the in-app browser instead. */
@Injectable({ providedIn: 'root' })
export class WindowOpening {
  private readonly browser = inject(InAppBrowser);
  private readonly systemBrowser = inject(SystemBrowser);

  constructor() {
    window.open = (url, target) => {
      this.open(String(url ?? ''), target);
      // Callers get no window to hold on to, just as when a browser blocks a popup.
      return null;
    };
    document.addEventListener('click', (event) => this.follow(event));
  }

  private open(url: string, target?: string): void {
    if (target !== AppConstants.ANCHOR_TARGET_SYSTEM) this.browser.openLink(url);
    else this.systemBrowser.open(url).catch((error: unknown) => console.error('The address was not opened', error));
  }

  private follow(event: Event): void {
    // Finds the link even when the click hits an element inside it. Links without a target
    // attribute are left to navigate as usual.
    const link = event.target instanceof Element && event.target.closest<HTMLAnchorElement>('a[href][target]');
    // A click that another listener has already dealt with isn't opened a second time.
    if (!link || event.defaultPrevented) return;
    event.preventDefault();
    this.open(link.href, link.target);
  }
}
