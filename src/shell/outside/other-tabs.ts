import { inject, Injectable } from '@angular/core';
import { AppLife } from '@app/platform/app-life';
import { Database } from '@app/storage/database';
import { Address, Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { FirstDashboard } from './first-dashboard';
import { OpenedLinks } from './opened-links';
import { isOpenedByAddress } from './pages-with-address';

type Message = { open: string } | { opened: string };

/** A tab that has the tables answers at once, unless the browser has put it to sleep. */
const PATIENCE = 1000;

/** Pages on which nobody types anything that could get lost. */
const READ_PAGES = /^\/(side-menu(\/.*)?|tracking|tracking-details|notification-center|to-me|from-me|contactus|legal)$/;

/** In a browser, the app works in one tab only. That tab opens the addresses of the others. */
@Injectable({ providedIn: 'root' })
export class OtherTabs {
  private readonly channel = new BroadcastChannel('opened-addresses');
  private readonly dashboard = inject(FirstDashboard);
  private readonly database = inject(Database);
  private readonly life = inject(AppLife);
  private readonly links = inject(OpenedLinks);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);

  constructor() {
    this.channel.addEventListener('message', ({ data }: MessageEvent<Message>) => {
      if (!('open' in data) || this.database.availability() !== 'ready') return;
      if (this.open(new URL(data.open))) this.send({ opened: data.open });
    });
  }

  /** Hands over what this tab was opened with; false when the other tab has something better to do. A reload opens what is left to open. */
  async handOver(): Promise<boolean> {
    const address = this.dashboard.isLoaded() ? document.baseURI : this.life.openedWith;
    const isOpened = await this.ask(address);
    history.replaceState(history.state, '', isOpened ? document.baseURI : address);
    return isOpened;
  }

  private ask(address: string): Promise<boolean> {
    return new Promise((resolve) => {
      setTimeout(() => resolve(false), PATIENCE);
      this.channel.addEventListener('message', ({ data }: MessageEvent<Message>) => {
        if ('opened' in data && data.opened === address) resolve(true);
      });
      this.send({ open: address });
    });
  }

  private open({ pathname, search, searchParams }: URL): boolean {
    const link = searchParams.get('link');
    if (link) return this.links.open(link);
    if (!isOpenedByAddress(pathname) || this.overlays.top() || !READ_PAGES.test(this.navigator.address)) return false;
    void this.openPage((pathname + search) as Address);
    return true;
  }

  private async openPage(address: Address): Promise<void> {
    await this.navigator.root('/side-menu');
    await this.navigator.forward(address);
  }

  private send(message: Message): void {
    this.channel.postMessage(message);
  }
}
