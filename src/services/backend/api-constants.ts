/** The backend's services and methods. */
export * as ApiMethodConstants from './api-methods';
/** What its replies and failures say. */
export * as ApiStatusConstants from './api-statuses';
