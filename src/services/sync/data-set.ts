import { inject } from '@angular/core';
import { PlainChannel } from '@app/core/channel-values/channel-values';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';

/** The name of a kind of data, as the backend's configuration has it. */
export type SyncModule = (typeof SyncModules)[keyof typeof SyncModules];

export interface Asked {
  /** Whose data are wanted, be it the user's country or another. */
  countryCd: string;
  /** When the data were last stored, for a backend that then only answers what has changed since. Empty: never. */
  lastSyncTime: () => Promise<string>;
}

/** Data of the backend that the phone keeps. Each reply is the whole list, or a `PartialList`; without one, nothing has changed. */
export interface DataSet<Reply = unknown> {
  /** The module under whose name the time of the sync is kept, where that isn't its own. */
  partOf?: SyncModule;
  /** What users can tell the support when it fails. */
  errCode?: string;
  fetch(asked: Asked): Promise<Reply | null>;
  /** Takes the place of what was there, in one transaction. */
  store?(reply: Reply, asked: Asked): Promise<unknown>;
  /** Tells the screens. */
  publish?(reply: Reply): void | Promise<void>;
}

/** A row of the tables of data sets: its functions agree on what the reply is. */
export function dataSet<Reply>(set: DataSet<Reply>): DataSet {
  return set;
}

/** Publishes that a module is up to date, and then on the other channels. */
export function publishSyncCompleteEvent(): (module: SyncModule, ...channels: PlainChannel[]) => void {
  const events = inject(Events);
  return (module, ...channels) => {
    events.publish(AppConstants.EVENT_SYNCH_COMPLETE, [module]);
    for (const channel of channels) events.publish(channel);
  };
}
