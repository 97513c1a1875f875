/** Texts under keys, wherever they are kept. */
export interface Shelf {
  read(key: string): Promise<string | undefined>;
  write(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
  clear(): Promise<void>;
}

/**
 * Keeps texts, numbers, booleans and records. Requests complete in the order in which they were made, so a read sees
 * every write before it, awaited or not; one that fails holds up none.
 */
export class ValueStore {
  private last: Promise<unknown> = Promise.resolve();

  constructor(private readonly shelf: Shelf) {}

  /** What stands under the key; nothing when that is absent, empty or broken. */
  get<T>(key: string): Promise<T | undefined> {
    return this.inTurn(async () => {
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
    await this.inTurn(() => this.shelf.write(key, text));
  }

  remove(key: string): Promise<void> {
    return this.inTurn(() => this.shelf.remove(key));
  }

  clear(): Promise<void> {
    return this.inTurn(() => this.shelf.clear());
  }

  private inTurn<T>(work: () => Promise<T>): Promise<T> {
    const result = this.last.then(work);
    this.last = result.catch(() => undefined);
    return result;
  }
}
