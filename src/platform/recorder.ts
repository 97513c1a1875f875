import { Injectable } from '@angular/core';

export type ContextData = Record<string, string | number | boolean | undefined>;

/** Everything that crash log, analytics and survey are told. */
export type RecorderEntry =
  | { kind: 'crash-key'; name: string; value: string }
  | { kind: 'crash-line'; message: string; tag?: string; priority?: number }
  | { kind: 'crash-exception'; error: unknown }
  | { kind: 'state'; name: string; context: ContextData }
  | { kind: 'action'; name: string; context: ContextData }
  | { kind: 'survey-start'; token: string }
  | { kind: 'survey-locale'; locale: string }
  | { kind: 'survey-parameter'; name: string; value: string | boolean }
  | { kind: 'survey-stop'; clearData: boolean }
  | { kind: 'survey-revert-stop' };

type Kind = RecorderEntry['kind'];
export type EntryOf<K extends Kind> = Extract<RecorderEntry, { kind: K }>;

/** Passes an entry to the kit that it is for, and fails with that kit's error. */
export type RecorderKit = (entry: RecorderEntry) => Promise<void> | void;

const KEPT = 200;

/**
 * The one way out for crash log, analytics and survey. It keeps the latest entries in memory and passes each to the kits
 * that a phone build connects; without any, the entry is all that happens.
 */
@Injectable({ providedIn: 'root' })
export class Recorder {
  private readonly kept: RecorderEntry[] = [];
  private kit: RecorderKit = () => undefined;

  connect(kit: RecorderKit): void {
    this.kit = kit;
  }

  async record(entry: RecorderEntry): Promise<void> {
    this.kept.push(entry);
    if (this.kept.length > KEPT) this.kept.shift();
    // Values may be personal, names never are.
    console.debug('Recorder:', entry.kind, 'name' in entry ? entry.name : '');
    await this.kit(entry);
  }

  /** The kept entries of one kind, oldest first. */
  entries<K extends Kind>(kind: K): EntryOf<K>[] {
    return this.kept.filter((entry): entry is EntryOf<K> => entry.kind === kind);
  }
}
