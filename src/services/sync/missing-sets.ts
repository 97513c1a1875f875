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

  async all(): Promise<string[]> {
    return [...(await this.names)];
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
