/** The app's own language codes: they name the label files and go to the backend. Some differ from the usual codes. */
export const ARABIC_LAN_CODE = 'ar';
export const CHINESE_LAN_CODE = 'zh';
export const CZECH_LAN_CODE_CZ = 'cz';
export const DENMARK_LAN_CODE = 'da';
export const DUTCH_LAN_CODE = 'nl';
export const ENGLISH_LAN_CODE = 'en';
export const FINNISH_LAN_CODE = 'fi';
export const FRENCH_LAN_CODE = 'fr';
export const GERMAN_LAN_CODE = 'de';
export const GREEK_LAN_CODE = 'gr';
export const HEBREW_LAN_CODE = 'iw';
export const HUNGARY_LAN_CODE = 'hu';
export const INDONESIAN_LAN_CODE = 'in';
export const ITALY_LAN_CODE = 'it';
export const JAPANESE_LAN_CODE = 'ja';
export const KOREAN_LAN_CODE = 'ko';
export const NORWEGIAN_LAN_CODE = 'no';
export const POLISH_LAN_CODE = 'pl';
export const PORTUGUESE_LAN_CODE = 'pt';
export const ROMANIAN_LAN_CODE = 'ro';
export const RUSSIAN_LAN_CODE = 'ru';
export const SERBIA_LAN_CODE = 'sr';
export const SPANISH_LAN_CODE = 'es';
export const SWEDISH_LAN_CODE = 'sw';
export const THAI_LAN_CODE = 'th';
export const TURKISH_LAN_CODE = 'tr';
export const VIETNAMESE_LAN_CODE = 'vn';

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
export const SWEDISH_LAN_CODE_MEDALLIA = 'sv';
export const VIETNAM_LAN_CODE_MEDALLIA = 'vi';

/** The address look-up's. */
export const ENGLISH_LAN_CODE_ULVO = 'eng';

/** A first checkpoint with this description, in lower case, means delivered. */
export const ENGLISH_LAN_CODE_VEXAL_CP_DELIVERED = 'delivered';
export const DANISH_LAN_CODE_VEXAL_CP_DELIVERED = 'forsendelse leveret';
