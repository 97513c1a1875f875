/** The one file that holds all tables, and its folder in the storage that the device gives the app. */
export const DB_NAME = 'dodeva.ro';
export const DB_LOCATION = 'default';

/** The rows of one page of a list. */
export const SHIPMENT_RETRIEVAL_LIMIT = 50;

/** Which modules of `DATA_SYNC_CONFIG` a sync pass takes. */
export const STARTUP_CLAUSE = `isstartup = 'Y'`;
export const PERIODIC_CLAUSE = `isPeriodic = 'Y'`;
export const INDIVIDUAL_CLAUSE = `isindividualperoidic = 'Y'`;
export type SyncClause = typeof STARTUP_CLAUSE | typeof PERIODIC_CLAUSE | typeof INDIVIDUAL_CLAUSE;
