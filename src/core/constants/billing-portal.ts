// The page that signs in to the billing portal.
export const INVORA_PAGE_SIDEMENU = 'sideMenuPage';
export const INVORA_PAGE_LOGIN = 'invoraLoginPage';

// Why the sign-in failed.
export const INVORA_INVALIDSIGNIN = 'invoraSignInInvalid';
export const INVORA_TEMPORARYBLOCKED = 'temporaryBlocked';
export const INVORA_NOLINK = 'invoraNoLink';
export const INVORA_INVALIDLOGIN = 'invoraLoginInvalid';
