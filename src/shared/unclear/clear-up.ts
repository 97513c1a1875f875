import { inject, Injectable } from '@angular/core';
import { failureCode } from '@app/core/failure';
import { Scheduler } from '@app/core/scheduler';
import { AppLife } from '@app/platform/app-life';
import { NetworkState } from '@app/platform/network-state';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { leaveTextControl, untilNobodyTypes } from '@app/ui/forms/text-control';
import { SentPickups } from '../pickup/sent-pickups';
import { UnclearShipment } from '../shipment/unclear-shipment';
import { News } from './unclear-list';

/** Nobody needs to read why a look takes so long, in milliseconds. */
const QUICK = 300;
/** The page that was left, and told outcomes itself, is gone by then. */
const AFTER_A_PAGE = 500;

/**
 * Finds out what became of all that got no answer: when the user comes home or back to the app, when the network is back, and before anything
 * else is sent.
 */
@Injectable({ providedIn: 'root' })
export class ClearUp {
  private readonly alerts = inject(AlertUtil);
  private readonly network = inject(NetworkState);
  private readonly scheduler = new Scheduler();
  private readonly lists = [inject(UnclearShipment), inject(SentPickups)];
  private looking: Promise<News[]> = Promise.resolve([]);
  private running?: Promise<boolean>;
  private isOrdering = false;

  constructor() {
    this.network.onChange((isOnline) => isOnline && this.inBackground());
    inject(AppLife).onResume(() => this.inBackground());
  }

  inBackground(): void {
    const fail = (error: unknown) => console.error('What became of earlier orders is still unclear:', failureCode(error));
    this.scheduler.after(AFTER_A_PAGE, () => void this.run().catch(fail));
  }

  /**
   * Creates or books something, once it is known what became of everything before. When there was something to tell about that, nothing is
   * sent, and the user hears so: the news of an earlier order isn't to be taken for that of this one.
   */
  async thenSend<T>(work: () => Promise<T>): Promise<T | undefined> {
    if (!this.network.online()) return void (await this.alerts.showAlert('ui_offlineTitle', 'ui_offlineNotSent'));
    leaveTextControl(); // news waits for that
    this.isOrdering = true;
    try {
      return (await this.isClear()) ? await work() : undefined;
    } finally {
      this.isOrdering = false;
    }
  }

  private async isClear(): Promise<boolean> {
    const hasNews = await this.lookFirst();
    if (hasNews) await this.alerts.showAlert('ui_notSentTitle', 'ui_notSentDesc');
    return !hasNews;
  }

  private async lookFirst(): Promise<boolean> {
    const hasNews = this.runOnce();
    hasNews.catch(() => undefined); // it is waited for below
    const looked = this.looking.then(
      () => true,
      () => true,
    );
    const isQuick = await Promise.race([looked, new Promise((resolve) => setTimeout(resolve, QUICK))]);
    if (!isQuick) await this.alerts.while(() => looked, 'ui_lookingForEarlier');
    return hasNews;
  }

  /** True when the user has read something new. An order does it itself before it is sent, and then nothing is looked for. */
  async run(): Promise<boolean> {
    return !this.isOrdering && this.network.online() && this.runOnce();
  }

  private runOnce(): Promise<boolean> {
    return (this.running ??= this.lookAndTell().finally(() => (this.running = undefined)));
  }

  private async lookAndTell(): Promise<boolean> {
    this.looking = Promise.all(this.lists.map((list) => list.look())).then((news) => news.flat());
    const news = await this.looking;
    for (const tell of news) {
      await untilNobodyTypes();
      await tell();
    }
    return news.length > 0;
  }
}
