/** Whether a newer app must, may or needn't be installed. */
export const MANDATORY_UPDATE = 'M';
export const OPTIONAL_UPDATE = 'O';
export const UPDATE_NOTREQUIRED = 'N';

/** A maintenance that is only announced; any other is under way. */
export const MAINTENANCE_TYPE_NOTIFY = 'NOTIFY';
export const MAINTENANCE_ALL_COUNTRY = 'ALL';
