import { inject, Injectable } from '@angular/core';
import { failureCode } from '@app/core/failure';
import { NetworkState } from '@app/platform/network-state';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { SentPickups } from '../pickup/sent-pickups';
import { UnclearShipment } from '../shipment/unclear-shipment';
import { News } from './unclear-list';

/** Finds out what became of all that got no answer: when the user comes home, when the network is back, and before anything else is sent. */
@Injectable({ providedIn: 'root' })
export class ClearUp {
  private readonly alerts = inject(AlertUtil);
  private readonly network = inject(NetworkState);
  private readonly lists = [inject(UnclearShipment), inject(SentPickups)];
  private looking: Promise<News[]> = Promise.resolve([]);
  private running?: Promise<boolean>;
  private isSending = false;

  constructor() {
    this.network.onChange((isOnline) => isOnline && this.inBackground());
  }

  inBackground(): void {
    this.run().catch((error: unknown) => console.error('What became of earlier orders is still unclear:', failureCode(error)));
  }

  /**
   * Creates, books or pays something, once it is known what became of everything before. When there was something to tell about that,
   * nothing is sent: the user decides anew.
   */
  async thenSend(work: () => Promise<void>): Promise<void> {
    if (!this.network.online()) return this.alerts.showAlert('ui_offlineTitle', 'ui_offlineNotSent');
    const hasNews = this.run();
    const open = await Promise.all(this.lists.map((list) => list.open()));
    if (open.flat().length) await this.alerts.while(() => this.looking, 'ui_lookingForEarlier');
    if (await hasNews) return;
    this.isSending = true;
    try {
      await work();
    } finally {
      this.isSending = false;
    }
  }

  /** True when the user has read something new. Nothing is looked for while it is being sent. */
  run(): Promise<boolean> {
    if (this.isSending || !this.network.online()) return Promise.resolve(false);
    return (this.running ??= this.lookAndTell().finally(() => (this.running = undefined)));
  }

  private async lookAndTell(): Promise<boolean> {
    this.looking = Promise.all(this.lists.map((list) => list.look())).then((news) => news.flat());
    const news = await this.looking;
    for (const tell of news) await tell();
    return news.length > 0;
  }
}
