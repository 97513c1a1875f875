/** The app's own language codes: they name the label files and go to the backend. Some differ from the usual codes. */
export const ENGLISH_LAN_CODE = 'en';

/** The delivery site's codes, where they differ. */
export const GREEK_LAN_CODE_VYD = 'el';
export const SWEDISH_LAN_CODE_VYD = 'sv';
export const VIETNAMESE_LAN_CODE_VYD = 'vi';

/** The service point locator's. */
export const ARABIC_LAN_CODE_LOKRA = 'ar-AE';
export const GREEK_LAN_CODE_LOKRA = 'el';
export const HEBREW_LAN_CODE_LOKRA = 'he';
export const INDONESIAN_LAN_CODE_LOKRA = 'id';
export const NORWEGIAN_LAN_CODE_LOKRA = 'nb';
export const SERBIA_LAN_CODE_LOKRA = 'sr-Cyrl-RS';
export const VIETNAMESE_LAN_CODE_LOKRA = 'vi';

/** Locales of dates and times. */
export const GREEK_LAN_CODE_MOMENTS = 'el';
export const HEBREW_LAN_CODE_MOMENTS = 'he';
export const INDONESIAN_LAN_CODE_MOMENTS = 'id';
export const MEXICAN_SPANISH_LAN_CODE_MOMENTS = 'es-us';
export const NORWEGIAN_LAN_CODE_MOMENTS = 'nb';
export const PORTUGUESE_LAN_CODE_MOMENTS = 'pt';
export const SWEDISH_LAN_CODE_MOMENTS = 'sv-SE';
export const VIETNAMESE_LAN_CODE_MOMENTS = 'vi';

/** The survey's codes. */
export const CZECH_LAN_CODE_MEDALLIA = 'cs';
export const GREEK_LAN_CODE_MEDALLIA = 'el';
export const HEBREW_LAN_CODE_MEDALLIA = 'he';
export const INDONESIAN_LAN_CODE_MEDALLIA = 'id';
export const VIETNAM_LAN_CODE_MEDALLIA = 'vi';

/** The address look-up's. */
export const ENGLISH_LAN_CODE_ULVO = 'eng';
