// What the backend answers when it has no rates.
export const RATES_ERROR_410301 = '410301';
export const RATES_TIMEOUT_MESSAGE = 'Timeout has occurred';
export const RATES_INTERNAL_SERVER_ERROR = 'Internal Server Error';
export const RATES_SERVER_ERROR = 'Server Error';
/** Followed by the error code it is a label key. */
export const RATES_ERROR_PREFIX = 'rates_error_';

export const RATES_DISCOUNTAPPLIED_TYPE = 'quote_label_discount';
export const RATES_DISCOUNTAPPLIED_LABELKEY = 'quote_label_discount-without-promo-code';
