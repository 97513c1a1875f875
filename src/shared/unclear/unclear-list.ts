import { DestroyRef, inject, ProviderToken } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { injectLater } from '@app/core/inject-later';
import { Sent } from '@app/core/records/sent';
import { becomesVisible } from '@app/platform/becomes-visible';
import { KeptList, KeptListName } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { TransIdGenerator } from '@app/services/backend/trans-id-generator';
import { fingerprint } from '@app/services/session/crypto-util';

interface Outcomes<Item, Outcome> {
  /** Finds out what became of one. It shows nothing and never fails. Gives nothing when there is no news for the user. */
  outcomeOf(item: Item): Promise<Outcome | undefined>;
  /** Tells the user. Gives what is still to be kept of the item. */
  tell(item: Item, outcome: Outcome): Promise<Item | undefined>;
}

interface Rules<Item> {
  /** The two tell of the same thing that was sent, so the later one takes the other's place. */
  isSame: (one: Item, other: Item) => boolean;
  /** Nothing more will be known of it. */
  isOver: (item: Item) => boolean;
}

/** News of something that was sent: it tells the user. */
export type News = () => Promise<void>;

/**
 * What was sent to the backend, until the user knows what became of it. It outlives the app, which a phone may end at any moment. `ClearUp`
 * looks for it at every chance.
 */
export abstract class UnclearList<Item extends Partial<Sent>, Outcome = unknown> {
  protected readonly globals = inject(Globals);
  private readonly transactions = inject(TransIdGenerator);
  private readonly kept: KeptList<Item>;
  private readonly outcomes: () => Promise<Outcomes<Item, Outcome>>;
  protected readonly held = new Set<Item>();

  constructor(
    name: KeptListName,
    private readonly rules: Rules<Item>,
    outcomes: () => Promise<ProviderToken<Outcomes<Item, Outcome>>>,
  ) {
    this.kept = new KeptList<Item>(inject(KeyValueStore), name, this.globals.currentUser);
    this.outcomes = injectLater(outcomes);
  }

  async all(): Promise<readonly Item[]> {
    return (await this.kept.read()).filter((item) => !this.rules.isOver(item));
  }

  /** What the present user is to hear of. */
  protected concerning(): Promise<readonly Item[]> {
    return this.all();
  }

  /** For what is about to be sent: the same person may have sent it before signing in or out. */
  async related(): Promise<readonly Item[]> {
    return (await this.kept.readRelated()).filter((item) => !this.rules.isOver(item));
  }

  keep(item: Item): Promise<void> {
    return this.kept.replace((other) => this.rules.isSame(other, item) || this.rules.isOver(other), item);
  }

  /**
   * Keeps what is being sent. When it is refused, the function that this gives forgets `refused`, which a phone that ends the app before may still
   * tell of. An earlier attempt at the same order may be done all the same, so its note comes back.
   */
  async send(item: Item): Promise<(refused: Item) => Promise<void>> {
    const before = (await this.related()).find((other) => this.rules.isSame(other, item));
    await this.keep(item);
    return async (refused) => {
      await this.keep(before ?? refused);
      if (!before) await this.forget(refused);
    };
  }

  /**
   * Once the user can have seen the outcome, which stands on the screen and is told by nobody else until then. The next start tells it when the
   * phone ends the app first, so what is known is kept before.
   */
  async forget(...known: readonly Item[]): Promise<void> {
    for (const item of known) this.held.add({ ...item }); // a copy, since the screen that held it may just be closing
    await becomesVisible();
    for (const item of this.held) if (known.some((other) => this.rules.isSame(item, other))) this.held.delete(item);
    return this.kept.replace((item) => known.some((other) => this.rules.isSame(item, other)));
  }

  /** For what is about to be sent, to be kept and to go along with it: the order of the same content that is still unclear, or a new one. */
  async order(content: object): Promise<Sent> {
    const mark = await fingerprint(content);
    const earlier = (await this.related()).find((item) => item.content === mark);
    const { transactionID = this.transactions.getFinalTransactionID(), orderedAt = Date.now() } = earlier ?? {};
    return { content: mark, sentAt: Date.now(), orderedAt, transactionID };
  }

  /** For as long as a screen is open that tells the user itself what became of it. */
  hold(item: Item, screen: DestroyRef): void {
    this.held.add(item);
    screen.onDestroy(() => this.held.delete(item));
  }

  /** Something was sent from the open screen, and may exist by now. */
  isSending(): boolean {
    return this.held.size > 0;
  }

  /** Shows nothing: whoever waits for it may cover the screen meanwhile. */
  async look(): Promise<News[]> {
    const { userId } = this.globals.currentUser();
    const isGone = () => this.globals.currentUser().userId !== userId; // the backend has ended the sign-in
    const isHeld = (item: Item) => [...this.held].some((other) => this.rules.isSame(item, other));
    const items = (await this.concerning()).filter((item) => !isHeld(item));
    if (!items.length) return [];
    const outcomes = await this.outcomes();
    const news = items.map(async (item) => {
      const outcome = await outcomes.outcomeOf(item);
      if (outcome === undefined || isGone()) return [];
      return async () => {
        if (isGone()) return;
        const left = await outcomes.tell(item, outcome);
        if (!isGone()) await (left ? this.keep(left) : this.forget(item));
      };
    });
    return (await Promise.all(news)).flat();
  }
}
