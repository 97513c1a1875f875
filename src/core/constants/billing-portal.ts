// Why the sign-in failed.
export const INVORA_INVALIDSIGNIN = 'invoraSignInInvalid';
/**
 * The only reason here without the 'invora' prefix; compare whole texts.
 */
export const INVORA_TEMPORARYBLOCKED = 'temporaryBlocked';
export const INVORA_NOLINK = 'invoraNoLink';
export const INVORA_INVALIDLOGIN = 'invoraLoginInvalid';
