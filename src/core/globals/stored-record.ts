import { signal, Signal } from '@angular/core';
import { KeyValues } from './key-values';

interface Options<T> {
  /** Members whose change alone writes nothing. */
  memoryOnly?: readonly (keyof T)[];
  /** Turns what an earlier release stored into what this one stores. */
  upgrade?: (stored: Partial<T>) => Partial<T>;
}

/** A record that outlives the run. The store is read once; from then on the record held here is the newest. */
export class StoredRecord<T extends object> {
  private readonly held;
  readonly value: Signal<Readonly<T>>;

  private isRead = false;
  private readonly changedBeforeRead: Partial<T> = {};

  constructor(
    private readonly store: KeyValues,
    private readonly key: string,
    private readonly defaults: T,
    private readonly options: Options<T> = {},
  ) {
    this.held = signal<Readonly<T>>(defaults);
    this.value = this.held.asReadonly();
  }

  /** What the stored record lacks has its default, and what was set in the meantime stays. */
  async read(): Promise<void> {
    if (this.isRead) return;
    const stored = await this.store.get<Partial<T>>(this.key);
    if (this.isRead) return;
    this.isRead = true;
    const { upgrade } = this.options;
    this.held.set({ ...this.defaults, ...(stored && upgrade ? upgrade(stored) : stored), ...this.changedBeforeRead });
    if (stored && upgrade) void this.save();
  }

  change(changes: Partial<T>): void {
    const members = Object.keys(changes) as (keyof T)[];
    console.debug(`setting ${this.key}: ${members.join(', ')}`);
    this.held.update((record) => Object.assign({}, record, changes)); // the build turns a spread into a slow loop
    if (!this.isRead) Object.assign(this.changedBeforeRead, changes);
    if (members.some((member) => !this.options.memoryOnly?.includes(member))) void this.save();
  }

  /** Never rejects, nor does `clear`: the record held here counts, and the next save writes it again. */
  async save(): Promise<void> {
    try {
      if (!this.isRead) await this.read();
      await this.store.set(this.key, this.value());
    } catch (error) {
      console.error(`"${this.key}" couldn't be saved`, error);
    }
  }

  async clear(kept: Partial<T> = {}): Promise<void> {
    this.isRead = true;
    this.held.set({ ...this.defaults, ...kept });
    await this.store.remove(this.key).catch((error: unknown) => console.error(`"${this.key}" couldn't be removed`, error));
  }
}
