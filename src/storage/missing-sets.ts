import { inject, Injectable } from '@angular/core';
import { KeyValueStore } from '@app/platform/stores/key-value-store';

const KEY = 'MISSING_DATA_SETS';

/** The names of the data sets that are wanted and haven't come, also those that an earlier run of the app has missed. */
@Injectable({ providedIn: 'root' })
export class MissingSets {
  private readonly store = inject(KeyValueStore);
  private readonly names = this.store.get<string[]>(KEY).then(
    (names) => new Set(names),
    () => new Set<string>(),
  );

  /** Asks the backend for one, or waits for the answer that is on its way. The sync gives it. */
  source?: (name: string) => Promise<void>;

  async all(): Promise<string[]> {
    return [...(await this.names)];
  }

  async has(name: string): Promise<boolean> {
    return (await this.names).has(name);
  }

  /** For who has looked for something in a set and found nothing: ends when a missing set has come. False when it wasn't missing. */
  async fetch(name: string): Promise<boolean> {
    if (!this.source || !(await this.has(name))) return false;
    while (await this.has(name)) await this.source(name); // again when the user has moved to another country meanwhile
    return true;
  }

  async add(wanted: readonly string[]): Promise<void> {
    const names = await this.names;
    const { size } = names;
    for (const name of wanted) names.add(name);
    if (names.size > size) this.keep(names);
  }

  async remove(name: string): Promise<void> {
    const names = await this.names;
    if (names.delete(name)) this.keep(names);
  }

  private keep(names: Set<string>): void {
    this.store.set(KEY, [...names]).catch((error: unknown) => console.error('Which data are missing was not stored', error));
  }
}
