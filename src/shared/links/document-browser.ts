import { inject, Injectable } from '@angular/core';
import { Scheduler } from '@app/core/scheduler';
import { ClosedBy } from '@app/platform/browser/browser-window';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { SystemBrowser } from '@app/platform/browser/system-browser';

const REOPEN_AFTER = 500;

/** The "mailto:" or "tel:" link in an address; some pages write it behind "https://". */
export function actionIn(address: string): string | undefined {
  return /^(?:https?:\/\/)?((?:mailto|tel):.*)/.exec(address)?.[1];
}

/** Shows a web page that names e-mail addresses and phone numbers, and hands those links to the phone's own apps. */
@Injectable({ providedIn: 'root' })
export class DocumentBrowser {
  private readonly browser = inject(InAppBrowser);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly scheduler = new Scheduler();

  open(address: string): Promise<ClosedBy> {
    const window = this.browser.openLink(address);
    let currentUrl = address;
    window.on('loadstop', (loaded) => {
      if (!actionIn(loaded)) currentUrl = loaded;
    });
    window.on('loadstart', (next) => {
      const action = actionIn(next);
      if (!action) return;
      // The window would be left on an error page, so it is opened anew where the user was.
      window.close();
      void this.handToPhone(action);
      this.scheduler.after(REOPEN_AFTER, () => void this.open(currentUrl));
    });
    return window.closed;
  }

  handToPhone(action: string): Promise<void> {
    return this.systemBrowser.open(action).catch((error: unknown) => console.error('No app opened the link', error));
  }
}
