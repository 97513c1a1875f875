import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Failure } from '@app/core/failure';
import { homeOrigin } from '@app/core/settings';

const SCHEMES = ['https:', 'http:', 'mailto:', 'tel:'];

/** What lies outside the app: web pages in the device's own browser, mail and calls in the apps for them. */
@Injectable({ providedIn: 'root' })
export class SystemBrowser {
  /** Fails for an address of any other kind, since addresses come from outside, and for one that no app on the phone opens. */
  async open(address: string): Promise<void> {
    const url = URL.parse(address, homeOrigin);
    if (!url || !SCHEMES.includes(url.protocol)) throw new Failure('address');
    if (Capacitor.isNativePlatform()) {
      const { AppLauncher } = await import('@capacitor/app-launcher');
      const { completed } = await AppLauncher.openUrl({ url: url.href });
      if (!completed) throw new Failure('address');
    } else follow(url);
  }

  /** Opens the dialler with the number in it. */
  call(number: string): Promise<void> {
    return this.open(`tel:${number.replace(/[^\d+*#,;]/g, '')}`);
  }
}

/** A call or a mail is on its way to the app for it, which a browser takes for leaving the page. */
export let isCalling = false;

/** A link instead of window.open, which in this app leads to the in-app browser. */
function follow({ href, protocol }: URL): void {
  const link = document.createElement('a');
  link.href = href;
  link.rel = 'noopener noreferrer';
  if (protocol.startsWith('http')) link.target = '_blank';
  else {
    isCalling = true;
    setTimeout(() => (isCalling = false), 1000);
  }
  link.click();
}
