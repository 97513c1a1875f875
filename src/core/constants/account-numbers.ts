/** The entry of the account choice that is no account. */
export const NO_ACCOUNT_PROPER = 'No account';

// Error codes of account checks.
export const SCHEDULEPICKUP_ERROR_10001 = '10001';
export const SCHEDULEPICKUP_ERROR_10002 = '10002';
export const SCHEDULEPICKUP_ERROR_10003 = '10003';

// Label keys begin with these; the error code follows.
export const EXPRESSACCOUNT_ERROR_PREFIX = 'express_error_';
export const SCHEDULE_PICKUP_ERROR_PREFIX = 'pickup_error_';
