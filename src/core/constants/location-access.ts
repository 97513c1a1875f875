/** How far a place of the app has come with asking for the position. */
export const LOCATIONACCESS_DISPLAYTYPE_REQUESTACCESS = 'REQUESTACCESS';
export const LOCATIONACCESS_DISPLAYTYPE_SKIP = 'SKIP';
export const LOCATIONACCESS_DISPLAYTYPE_ALLOWEDACCESS = 'ALLOWEDACCESS';
export const LOCATIONACCESS_DISPLAYTYPE_DENYACCESS = 'DENYACCESS';

/** Answers of the popovers that explain why the position is asked for. */
export const LOCATIONACCESS_ALLOW = 'allow';
export const LOCATIONACCESS_SKIP = 'skip';
export const LOCATIONACCESS_OK = 'ok';
export const LOCATIONACCESS_BACK = 'back';
