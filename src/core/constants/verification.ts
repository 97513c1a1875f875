export const VERIFY_METHOD_CAPTCHA = 'CAPTCHA';
export const VERIFY_SHIPMENT_FLOW = 'SHIPMENT_FLOW';
export const VERIFY_SCHEDULEPICKUP_FLOW = 'SCHEDULEPICKUP_FLOW';

/** A token that counts as expired half an hour before its time. */
export const JWTTOKEN_TYPE_MINUTE = 'JWTTOKEN_TYPE_MINUTE';

// What a captcha was asked for.
export const CAPTCHA_TYPE_OTP = 'CAPTCHA_TYPE_OTP';
export const CAPTCHA_TYPE_TRACKING = 'CAPTCHA_TYPE_TRACKING';
export const CAPTCHA_TYPE_VERIFY_FOR_GUEST = 'CAPTCHA_TYPE_VERIFY_FOR_GUEST';
export const SHOW_CAPTCHA_ALERT_ERROR = 'SHOW_CAPTCHA_ALERT_ERROR';
