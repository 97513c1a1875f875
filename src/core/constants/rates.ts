export const RATES_COUNTRYNAME_TYPE_FROM = 'from';
export const RATES_COUNTRYNAME_TYPE_TO = 'to';

// Fields of a package.
export const RATES_PACKAGES_PIECE = 'piece';
export const RATES_PACKAGES_WEIGHT = 'weight';
export const RATES_PACKAGES_LENGTH = 'length';
export const RATES_PACKAGES_WIDTH = 'width';
export const RATES_PACKAGES_HEIGHT = 'height';
export const RATES_PACKAGES_DECLAREDVALUE = 'declaredValue';
export const RATES_PACKAGES_INSUREDVALUE = 'insuredValue';
export const PACKAGE_ACTIVE_ONLY = 'Y';

// Currency lists.
export const RATES_CURRENCY_DECLARED_DEFAULT = 'declared.default';
export const RATES_CURRENCY_DECLARED_AVAILABLE = 'declared.available';
export const RATES_CURRENCY_DOMESTIC_DEFAULT = 'domestic.default';
export const RATES_CURRENCY_DOMESTIC_AVAILABLE = 'domestic.available';

// What the backend answers when it has no rates.
export const RATES_ERROR_410301 = '410301';
export const RATES_TIMEOUT_MESSAGE = 'Timeout has occurred';
export const RATES_INTERNAL_SERVER_ERROR = 'Internal Server Error';
export const RATES_SERVER_ERROR = 'Server Error';
/** Followed by the error code it is a label key. */
export const RATES_ERROR_PREFIX = 'rates_error_';

export const RATES_DISCOUNTAPPLIED_TYPE = 'quote_label_discount';
export const RATES_DISCOUNTAPPLIED_LABELKEY = 'quote_label_discount-without-promo-code';
