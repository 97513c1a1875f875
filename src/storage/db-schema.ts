/** The one file that holds all tables, and its folder in the storage that the device gives the app. */
export const DB_NAME = 'dodeva.ro';
export const DB_LOCATION = 'default';
