/** The kinds of data that are synced, as the backend's configuration and the device database name them. */
export * as SyncModules from './sync-module-names';
