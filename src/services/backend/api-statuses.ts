// Credentials and codes that are refused; `ERROR_…` texts are failure codes.
export const ERROR_INVALIDUSERORPASS = 'invalid_grant';
export const ERROR_INVALIDREQUEST = 'invalid_request';
export const ERROR_INVALIDCLIENT = 'invalid_client';

// One-time codes and captchas. `PIN_SENT` may also arrive as a failure code, in any letter case.
export const PIN_SENT = 'PIN_sent';
export const PIN_EXPIRED = 'pin_expired';
export const REJECTED_REQUEST = 'rejected_email';
export const MAX_ATTEMPTS_REACHED = 'max_attempts_reached';
export const TEMPORARY_BLOCKED = 'temporary_blocked';
export const CAPTCHA_ENABLED = 'DRG10012';
export const CAPTCHA_INVALID = 'DRG10013';
export const CAPTCHA_TOKEN_EXPIRED = 'The refresh token has already expired. Please reregister again';

// Sign-in: `statusCode` of the reply, or the failure code.
export const DEVREG_VERIFY_EMAIL_REQUIRED = 'DRG10005';
export const DEVREG_EMAIL_LINKEXPIRED = 'DRG10006';
export const DEVREG_MAXATTEMPTSRETENTION = 'DRG10007';
export const LOGIN_USER_PASSWORDEXPIRED = 'DRG10008';
export const DEVREG_USER_NON_WHITE_LISTED_ERR = 'DRG10010';
/** What a sign-in gives when the account's country isn't served. */
export const LOGIN_COUNTRY_UNSUPPORTED = 'login_country_unsupported';

// Registration: `statusCode` of the reply. `…_TEMP` is held by a registration that nobody has finished.
export const DEVREG_MOBILENO_FORMAT = 'REG10001';
export const DEVREG_MOBILENO_EXIST = 'REG10002';
export const DEVREG_EMAIL_EXIST = 'REG10003';
export const DEVREG_MOBILENO_EXIST_TEMP = 'REG10004';
export const DEVREG_EMAIL_EXIST_TEMP = 'REG10005';
export const DEVREG_VERIFY_EMAIL_REQUIRED_LOGINV2 = 'REG10006';
export const DEVREG_OLD_PASSWORD_USED = 'REG10008';

// Sign-in to the billing portal: `statusCode` of the reply.
export const INVORA_USER_EMAIL_NOT_EXIST = 'REG10012';
export const INVORA_TEMPORARY_BLOCKED = 'REG10013';
export const INVORA_USER_INCORRECT_PASS = 'REG10014';
export const INVORA_NO_LINK = 'REG10015';

// Address look-ups that found nothing: `statusCode` of the reply.
export const ULVO_ERROR_RESPONSE_SUGGEST = 'RAT10001';
export const ULVO_ERROR_RESPONSE_DETAILS = 'RAT10002';

// `validPL` of a checked postal location.
export const RATES_VALIDATEPOSTALLOCATION_VALIDPL_TRUE = 'true';
export const RATES_VALIDATEPOSTALLOCATION_VALIDPL_AMBIGUOUS = 'ambiguous';

// Shipments that a system behind the backend refused: `statusCode` of the reply, shown to the user.
export const SHIP_MAXCREATION_ERR = 'SHP10020';

// Payment and labels: `statusCode` of the reply. The first three mean "ask again".
export const SHP_PYMNT_IN_PENDING = 'SHP10007';
export const SHP_PYMNT_IN_PROGRESS = 'SHP10008';
export const SHP_LABEL_IN_PROGRESS = 'SHP10009';
export const SHP_LABEL_PAYMENT_CANCELLED = 'SHP10010';
export const SHP_PYMNT_REJECTED = 'SHP10011';
export const SHIP_PAYMENTREJECT_ERR = 'SHP10012';
export const SHIP_PAYMENTNOTAUTHORIZED_ERR = 'SHP10013';
export const SHIP_PAYMENTPRODUCTREJECT_ERR = 'SHP10014';
export const SHIP_PAYMENTOTHERS_ERR = 'SHP10015';

// Failure codes of every call, and the codes shown for a submission or a payment page that took too long.
export const SERVER_ERROR = 'Server Error';
export const SHIP_TIMEOUR_TEXT = 'Timeout has occurred';
export const SHIP_TIMEOUR_ERR = '408';
export const SHIP_PAYMENTTIMEOUT_ERR = '409';

// Whether a shipment or account may be picked up: `statusCode` and `status` of the reply.
export const PICKUP_SUCCESS_CODE = '200';
export const PICKUP_SUCCESS_DESC = 'validAccount';
export const PICKUP_INVALIDACC_CODE = 'SHP10017';
export const PICKUP_INVALIDACC_DESC = 'invalidAccount';
export const PICKUP_INVALIDWAYBILL_CODE = 'SHP10018';
export const PICKUP_INVALIDWAYBILL_DESC = 'invalidWayBillNo';
export const PICKUP_ALREADYSCHEDULED_CODE = 'SHP10019';
export const PICKUP_ALREADYSCHEDULED_DESC = 'pickupAlreadyScheduled';
export const PICKUP_NOTALLOWED_CODE = 'SHP10022';
export const PICKUP_WAYBILLNOTALLOWEDFORPICKUP_DESC = 'waybillNotAllowedForPickup';
export const PICKUP_WAYBILLIMPORTNOTALLOWED_CODE = 'SHP10023';
export const PICKUP_WAYBILLIMPORTNOTALLOWED_DESC = 'importNotAllowedForPickup';

// Promo codes that are refused: failure codes.
export const PROMO_ERROR_INVALID_CODE = 'pmc_200001';
export const PROMO_ERROR_INVALID_LENGTH = 'pmc_200014';
export const PROMO_ERROR_INVALID_FORMAT = 'pmc_200015';
