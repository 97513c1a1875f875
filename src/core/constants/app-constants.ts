/** The app's vocabulary: every code, key, marker and format that more than one place must spell the same way. */
export * as AppConstants from './all';
