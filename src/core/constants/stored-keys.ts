/** Keys of single values in the key-value store; only Globals reads and writes them. */
export const DATABASE_CREATED = 'DATABASECREATED';
export const OPTIONALUPDATE_VERSION = 'OPTIONALUPDATEVERSION';
export const NEVERASK_AGAIN = 'NEVERASKAGAIN'; // the optional update isn't offered again
export const NEVERASK_WALKFLOW_AGAIN = 'NEVERASKWALKFLOWAGAIN';
export const WALK_FLOW_POP_UP_VISIBILITY = 'WALKFLOWPOPUPVISIBILITY';
export const CLICK_FLOW_POP_UP_VISIBILITY = 'CLICKFLOWPOPUPVISIBILITY';
export const WALK_CLICK_FLOW_POP_UP_VISIBILITY = 'WALKCLICKFLOWPOPUPVISIBILITY';

/** When the first and the second step of a shipment began, in milliseconds. */
export const STEP_1_START_TIME = 'STEP_1_START_TIME';
export const STEP_2_START_TIME = 'STEP_2_START_TIME';
