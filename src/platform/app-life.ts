import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor } from '@capacitor/core';
import { Attempt } from '@app/core/attempt';
import { Subscription } from '@app/core/events';
import { listen } from './plugin-listener';
import { Unavailable } from './unavailable';

interface BackHandler {
  priority: number;
  handle: () => Promise<unknown> | void;
}

/** The app among the others on the device: it goes to the background, comes back, is opened by links and is left. */
@Injectable({ providedIn: 'root' })
export class AppLife {
  /** The whole address that a browser was given. */
  readonly openedWith = location.href;
  private startLink = takeLink();
  private readonly press = new Attempt();
  private backHandlers: readonly BackHandler[] = [];

  constructor() {
    // Ionic would listen only once the page is idle, and the button do nothing before.
    document.addEventListener('backbutton', () => void this.press.run(async () => this.backHandlers.at(-1)?.handle()));
  }

  onPause(handler: () => void): Subscription {
    return listen<void>((listener) => App.addListener('pause', listener), handler);
  }

  onResume(handler: () => void): Subscription {
    return listen<void>((listener) => App.addListener('resume', listener), handler);
  }

  /**
   * Takes presses of the phone's or the browser's back button. Of all handlers only the one with the highest priority is
   * called, the latest of equals. Until it has ended, other presses do nothing.
   */
  onBack(priority: number, handle: BackHandler['handle']): Subscription {
    const entry = { priority, handle };
    this.backHandlers = [...this.backHandlers, entry].sort((a, b) => a.priority - b.priority);
    return { unsubscribe: () => (this.backHandlers = this.backHandlers.filter((other) => other !== entry)) };
  }

  /**
   * Tells the address of each link that opens the app; one that started it waits for the first listener. A browser starts
   * the app with a link as `/?link=` and the encoded address.
   */
  onLink(handler: (url: string) => void): Subscription {
    const link = this.startLink;
    this.startLink = undefined;
    if (link) queueMicrotask(() => handler(link));
    return listen<{ url: string }>(
      (listener) => App.addListener('appUrlOpen', listener),
      ({ url }) => handler(url),
    );
  }

  async exit(): Promise<void> {
    if (Capacitor.getPlatform() !== 'android') throw new Unavailable('leaving the app');
    await App.exitApp();
  }
}

/** Takes the link out of the address, or a reload and the way back would open it again. */
function takeLink(): string | undefined {
  const link = new URLSearchParams(location.search).get('link') ?? undefined;
  if (link) history.replaceState(history.state, '', location.pathname);
  return link;
}
