import { anyText, countryCode, key, numberOrText, optional, rows, text, token } from './shape';

export const STATUS = { statusCode: numberOrText, status: numberOrText, statusDesc: text };
export const TOKENS = { access_token: token, refresh_token: token, client_id: text, expires_in: numberOrText };
export const USER = { _id: key, countryCd: countryCode, email: text, mobilePhoneNo: text, firstNm: text, lastNm: text, languageCd: text };

/** Any reply about an account: each operation gives some of this. */
export const ACCOUNT_REPLY = optional({ ...STATUS, ...TOKENS, responseDetail: optional(USER) });
export const PHONE_CHECK = { ...STATUS, sampleNumber: text, formattedNumber: text };

// Each of these lists takes the place of a whole table.

export const TO_ME = rows({ _id: key, airWayBill: key, status: text });
/** A shipment that the app has just created may not be tracked yet. */
export const FROM_ME = rows({ _id: key, airWayBill: text, shipmentId: text, status: text });
export const PICKUPS = rows({ _id: key, bookingNo: key, puDate: text, readyTime: anyText, closeTime: anyText });
export const ADDRESSES = rows({ _id: key, ctryCd: text });
export const ACCOUNTS = rows({ _id: key, accNo: key });
export const SETTINGS = rows({ _id: key, languageCd: text });
export const PREFERENCES = rows({ commPrefType: key, isActive: text });
export const INFO_AND_OFFERS = rows({
  _id: key,
  notifyType: key,
  notificationDetails: rows({ language: text, title: text, description: text }),
});
export const NOTIFICATIONS = rows({ _id: key, content: text, ackDeliveryStatus: text });
