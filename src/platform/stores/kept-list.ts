import { ValueStore } from './value-store';

/** A short list that outlives the app. It never fails: what can't be kept is gone with the app, and what can't be read is empty. */
export class KeptList<Item> {
  private changes = Promise.resolve();

  constructor(
    private readonly store: ValueStore,
    private readonly key: string,
  ) {}

  async read(): Promise<Item[]> {
    const items = await this.store.get<Item[]>(this.key).catch(report);
    return Array.isArray(items) ? items : [];
  }

  /** One after the other, so that none is lost. */
  change(edit: (items: Item[]) => Item[]): Promise<void> {
    this.changes = this.changes.then(async () => {
      const items = edit(await this.read());
      await (items.length ? this.store.set(this.key, items) : this.store.remove(this.key)).catch(report);
    });
    return this.changes;
  }
}

function report(error: unknown): undefined {
  console.error('A list is out of reach', error);
  return undefined;
}
