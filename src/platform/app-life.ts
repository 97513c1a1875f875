import { inject, Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { Platform } from '@ionic/angular';
import { Subscription } from '../core/events';
import { listen } from './plugin-listener';
import { Unavailable } from './unavailable';

/** The app among the others on the device: it goes to the background, comes back, is opened by links and is left. */
@Injectable({ providedIn: 'root' })
export class AppLife {
  private readonly platform = inject(Platform);

  onPause(handler: () => void): Subscription {
    return listen<void>((listener) => App.addListener('pause', listener), handler);
  }

  onResume(handler: () => void): Subscription {
    return listen<void>((listener) => App.addListener('resume', listener), handler);
  }

  /**
   * Takes presses of the hardware back button. Of all handlers only the one with the highest priority is called, the
   * latest of equals; it passes the press on with `next`. A browser's back button goes through its history instead.
   */
  onBack(priority: number, handler: (next: () => void) => Promise<void> | void): Subscription {
    return this.platform.backButton.subscribeWithPriority(priority, handler);
  }

  /**
   * Tells the address of each link that opens the app; one that started it waits for the first listener. In a browser a
   * link is handed over in the app's own address, as `/#link=` and the encoded link.
   */
  onLink(handler: (url: string) => void): Subscription {
    if (Capacitor.isNativePlatform()) {
      return listen<{ url: string }>(
        (listener) => App.addListener('appUrlOpen', listener),
        ({ url }) => handler(url),
      );
    }
    const take = () => {
      const link = new URLSearchParams(location.hash.slice(1)).get('link');
      if (!link) return;
      history.replaceState(history.state, '', location.pathname + location.search);
      handler(link);
    };
    queueMicrotask(take);
    window.addEventListener('hashchange', take);
    return { unsubscribe: () => window.removeEventListener('hashchange', take) };
  }

  async exit(): Promise<void> {
    if (Capacitor.getPlatform() !== 'android') throw new Unavailable('leaving the app');
    await App.exitApp();
  }
}
