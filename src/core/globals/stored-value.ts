import { signal } from '@angular/core';
import { KeyValues } from './key-values';

/** A value under a key of its own. As long as it is neither read nor set, saving writes nothing. */
export class StoredValue<T extends string | number> {
  private readonly held = signal<T | undefined>(undefined);
  readonly value = this.held.asReadonly();

  constructor(
    private readonly store: KeyValues,
    private readonly key: string,
  ) {}

  async read(): Promise<T | undefined> {
    const stored = await this.store.get<T>(this.key);
    if (stored) this.held.set(stored);
    return stored;
  }

  async readOr(missing: T): Promise<T> {
    const value = (await this.read()) || missing;
    this.held.set(value);
    return value;
  }

  set(value: T): void {
    console.debug(`setting ${this.key}`);
    this.held.set(value);
    void this.save();
  }

  async save(): Promise<void> {
    const value = this.value();
    if (value === undefined) return;
    await this.store.set(this.key, value).catch((error: unknown) => console.error(`"${this.key}" couldn't be saved`, error));
  }
}
