import { ValueStore } from './value-store';

/** Of all such lists, so that none outlasts its user's account. */
const KEYS = ['SENT_PICKUPS', 'UNCLEAR_SHIPMENT', 'UNCONFIRMED_MARKS'] as const;
export type KeptListName = (typeof KEYS)[number];

interface Owner {
  userId?: string;
}

type Lists<Item> = Partial<Record<string, Item[]>>;

const isRelated = (owner: string, userId: string) => !owner || !userId || owner === userId;

/**
 * A short list that outlives the app. Each user of the phone has one, as have its guests together. It never fails: what can't be kept is gone
 * with the app, and what can't be read is empty.
 */
export class KeptList<Item> {
  private changes = Promise.resolve();

  constructor(
    private readonly store: ValueStore,
    private readonly key: KeptListName,
    private readonly owner: () => Owner,
  ) {}

  async read(): Promise<readonly Item[]> {
    const { userId = '' } = this.owner();
    await this.changes;
    return (await this.lists())[userId] ?? [];
  }

  /** With those that the same person may have left before signing in or out. */
  async readRelated(): Promise<readonly Item[]> {
    const { userId = '' } = this.owner();
    await this.changes;
    const related = Object.entries(await this.lists()).filter(([owner]) => isRelated(owner, userId));
    return related.flatMap(([, items = []]) => items);
  }

  /** One after the other, so that none is lost. */
  change(edit: (items: readonly Item[]) => Item[]): Promise<void> {
    return this.write((lists, userId) => ({ ...lists, [userId]: edit(lists[userId] ?? []) }));
  }

  /** Adds items to the user's own in place of all that `isGone` finds among the related ones. */
  replace(isGone: (item: Item) => boolean, ...added: Item[]): Promise<void> {
    return this.write((lists, userId) => {
      const left: Lists<Item> = {};
      for (const [owner, items = []] of Object.entries(lists))
        left[owner] = isRelated(owner, userId) ? items.filter((item) => !isGone(item)) : items;
      return { ...left, [userId]: [...(left[userId] ?? []), ...added] };
    });
  }

  private write(edit: (lists: Lists<Item>, userId: string) => Lists<Item>): Promise<void> {
    const { userId = '' } = this.owner();
    this.changes = this.changes.then(async () => {
      const filled = Object.entries(edit(await this.lists(), userId)).filter(([, items]) => items?.length);
      await (filled.length ? this.store.set(this.key, Object.fromEntries(filled)) : this.store.remove(this.key)).catch(report);
    });
    return this.changes;
  }

  private async lists(): Promise<Lists<Item>> {
    return (await this.store.get<Lists<Item>>(this.key).catch(report)) ?? {};
  }
}

/** For a user who won't be back. A sign-out keeps the lists. */
export async function forgetKeptLists(store: ValueStore, owner: Owner): Promise<void> {
  await Promise.all(KEYS.map((key) => new KeptList(store, key, () => owner).change(() => [])));
}

function report(error: unknown): undefined {
  console.error('A list is out of reach', error);
  return undefined;
}
