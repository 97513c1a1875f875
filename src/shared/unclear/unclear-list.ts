import { inject, ProviderToken } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { injectLater } from '@app/core/inject-later';
import { NetworkState } from '@app/platform/network-state';
import { KeptList, KeptListName } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';

interface Outcomes<Item> {
  /** Finds out what became of one, and tells the user. Gives what is still to be kept of it: the item itself when nothing was told. */
  tellOutcome(item: Item): Promise<Item | undefined>;
}

/** What was sent to the backend, until the user knows what became of it. It outlives the app, which a phone may end at any moment. */
export abstract class UnclearList<Item> {
  private readonly globals = inject(Globals);
  private readonly network = inject(NetworkState);
  private readonly kept: KeptList<Item>;
  private readonly outcomes: () => Promise<Outcomes<Item>>;
  private readonly clearing = new Attempt();

  /** `isSame`: the two tell of the same thing that was sent, so the later one takes the other's place. */
  constructor(
    name: KeptListName,
    private readonly isSame: (one: Item, other: Item) => boolean,
    outcomes: () => Promise<ProviderToken<Outcomes<Item>>>,
  ) {
    this.kept = new KeptList<Item>(inject(KeyValueStore), name, this.globals.currentUser);
    this.outcomes = injectLater(outcomes);
  }

  all(): Promise<readonly Item[]> {
    return this.kept.read();
  }

  keep(item: Item): Promise<void> {
    return this.kept.change((all) => [...all.filter((other) => !this.isSame(other, item)), item]);
  }

  forget(...known: readonly Item[]): Promise<void> {
    return this.kept.change((all) => all.filter((item) => !known.some((other) => this.isSame(item, other))));
  }

  /** Tells the user what became of each, as soon as that can be known. Offline that waits, as nothing can be sent either. */
  clearUp(): Promise<void> {
    return this.clearing.run(async () => {
      const { userId } = this.globals.currentUser();
      const items = await this.all();
      if (!items.length || !this.network.online()) return;
      const outcomes = await this.outcomes();
      for (const item of items) {
        const left = await outcomes.tellOutcome(item);
        if (this.globals.currentUser().userId !== userId) return; // the backend has ended the sign-in
        if (left !== item) await (left ? this.keep(left) : this.forget(item));
      }
    });
  }
}
