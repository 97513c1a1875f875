/** Texts under keys, wherever they are kept. */
export interface Shelf {
  read(key: string): Promise<string | undefined>;
  write(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

/**
 * Keeps texts, numbers, booleans and records. A read sees every write that was asked for before it, awaited or not, and none
 * that came later. Reads go on side by side; a request that fails holds up none.
 */
export class ValueStore {
  private allRequests: Promise<unknown> = Promise.resolve();
  private allChanges = this.allRequests;

  constructor(private readonly shelf: Shelf) {}

  /** What stands under the key; nothing when that is absent, empty or broken. */
  get<T>(key: string): Promise<T | undefined> {
    return this.after(this.allChanges, async () => {
      const text = await this.shelf.read(key);
      if (text === undefined) return undefined;
      try {
        return (JSON.parse(text) as T | null) ?? undefined;
      } catch {
        console.error(`What is stored under "${key}" can't be read`);
        return undefined;
      }
    });
  }

  async has(key: string): Promise<boolean> {
    return (await this.get(key)) !== undefined;
  }

  /** Keeps the value as it is at this moment. */
  async set(key: string, value: unknown): Promise<void> {
    const text = JSON.stringify(value ?? null);
    await this.change(() => this.shelf.write(key, text));
  }

  remove(key: string): Promise<void> {
    return this.change(() => this.shelf.remove(key));
  }

  clear(): Promise<void> {
    return this.change(() => this.shelf.clear());
  }

  private change(work: () => Promise<void>): Promise<void> {
    const done = this.after(this.allRequests, work);
    this.allChanges = this.allRequests;
    return done;
  }

  private after<T>(earlier: Promise<unknown>, work: () => Promise<T>): Promise<T> {
    const result = earlier.then(work);
    this.allRequests = Promise.allSettled([this.allRequests, result]).then(() => undefined);
    return result;
  }
}
