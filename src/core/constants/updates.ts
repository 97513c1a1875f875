/** Whether a newer app must, may or needn't be installed. */
export const MANDATORY_UPDATE = 'M';
export const OPTIONAL_UPDATE = 'O';
export const UPDATE_NOTREQUIRED = 'N';

/** A maintenance that is only announced, and one that is under way. */
export const MAINTENANCE_TYPE_NOTIFY = 'NOTIFY';
export const MAINTENANCE_TYPE_DOWN = 'DOWN';
export const MAINTENANCE_ALL_COUNTRY = 'ALL';

/** Why a user is signed out; any other reason counts as an expired session. */
export const COUNTRY_UNSUPPORTED = 'COUNTRY_UNSUPPORTED';
export const UPDATEDINFO_EMAIL = 'email';
export const UPDATEDINFO_MOBILE = 'mobile';
