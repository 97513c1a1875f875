// Inbound, outbound, created in the app.
export const SHIPMENT_TYPE_IB = 'I';
export const SHIPMENT_TYPE_OB = 'O';
export const SHIPMENT_TYPE_WC = 'WC';
export const SHIPMENT_NOTIFY_STATUS_PENDING = 'P';

export const NOTIFY_TYPE_SHIPMENT = 'S';
export const NOTIFY_TYPE_INFO = 'I';
export const NOTIFY_TYPE_PROMOTION = 'P';
export const NOTIFY_TYPE_INVORA = 'B';
export const IS_INFO = 'Y';
export const IS_PROMOTION = 'Y';

// Segments of the notification centre.
export const NOTIFICATION_SHIPMENTS = 'shipments';
export const NOTIFICATION_ANNOUNCEMENTS = 'announcements';
export const NOTIFICATION_OFFERS = 'offers';
export const NOTIFICATION_INVORA = 'invora';

export const PUSH_TYPE_VYD = 'VYD';
export const PUSH_TYPE_INVORA = 'INVORA';
export const PUSH_TYPE_PROMO = 'PROMO';
export const PUSH_TYPE_INFO = 'INFO';
export const PUSH_TYPE_UPDATE_MOBILE_EMAIL = 'UPDATEEM';

// Ways to be told; MOB and WAP exclude each other.
export const COMM_PREF_MOB = 'MOB';
export const COMM_PREF_WAP = 'WAP';
export const COMM_PREF_PSH = 'PSH';
