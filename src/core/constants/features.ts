/*
 * Codes of the features that the backend switches on and off for each country. Some also name the module that asks for
 * a consent or a chat team.
 */

export const FEATURE_CODE_HOME = 'Home';
export const FEATURE_CODE_TRACKING = 'Tracking';
export const FEATURE_CODE_TRACKING_DETAIL = 'TrackingDetail';
export const FEATURE_CODE_RATESANDTRANSIT = 'RatesAndCapabilities';
export const FEATURE_CODE_SERVICEPOINTLOCATOR = 'ServicePointLocator';
export const FEATURE_CODE_CONTACTUS = 'ContactUs';
export const FEATURE_CODE_LEGAL = 'Legal';
export const FEATURE_CODE_FRAUDAWARENESS = 'FraudAwareness';
export const FEATURE_CODE_SCHEDULEPICKUP = 'SchedulePickup';
export const FEATURE_CODE_SCHEDULEPICKUPGUEST = 'SchedulePickupGuest';
export const FEATURE_CODE_SCHEDULEPICKUP_DETAIL = 'SchedulePickupDetail'; // the page after a booked pickup
export const FEATURE_CODE_SENTSHIPMENT = 'sentShipment'; // the list of outbound shipments
export const FEATURE_CODE_RECEIVESHIPMENT = 'receiveShipment'; // the list of inbound shipments
export const FEATURE_CODE_NOTIFICATIONCENTER = 'notificationCenter';
export const FEATURE_CODE_NEWPASSWORDPOLICY = 'PasswordPolicyFeatures';
export const FEATURE_CODE_INVORA = 'invora';
export const FEATURE_CODE_REGISTERORLOGIN = 'RegisterOrLogin';

/** Creating a shipment: with a courier who picks it up, or dropped off at a service point. */
export const FEATURE_CODE_SHIPMENTCREATION = 'ShipmentCreation';
export const FEATURE_CODE_SHIPMENTINAPP = 'ShipmentInApp';
export const FEATURE_CODE_SHIPMENTONLINE = 'ShipmentOnline';
export const FEATURE_CODE_SHIPMENTONLINEGUEST = 'ShipmentOnlineGuest';
export const FEATURE_CODE_SHIPMENTDROPOFF = 'ShipmentDropOff';
export const FEATURE_CODE_SHIPMENTDROPOFFGUEST = 'ShipmentDropOffGuest';
export const FEATURE_CODE_SELECTSVP_SUPPORTED = 'ShipmentCreationSelectSVPSupported'; // the address page may offer service points
export const SHIPMENT_FEATURE_LISTING_LOGIN = [FEATURE_CODE_SHIPMENTONLINE, FEATURE_CODE_SHIPMENTDROPOFF] as const;
export const SHIPMENT_FEATURE_LISTING_GUEST = [FEATURE_CODE_SHIPMENTONLINEGUEST, FEATURE_CODE_SHIPMENTDROPOFFGUEST] as const;

/** What a quote asks for and may lead to. */
export const FEATURE_CODE_RATESCLICKFLOW = 'RatesClickFlow'; // shipping online
export const FEATURE_CODE_RATESWALKFLOW = 'RatesWalkFlow'; // shipping from a service point
export const FEATURE_CODE_RATESCALLFORBOOKING = 'RatesCFB';
export const FEATURE_CODE_RATESDROPOFF = 'RatesDropOff';
export const FEATURE_CODE_RATESPICKUP = 'RatesPickup';

export const FEATURES_EXPRESS_ACCOUNT = 'ExpressAccount';
export const FEATURES_EXPRESS_ACCOUNT_FOR_RATES = 'ExpressAccountForRates';
export const FEATURES_CHAT = 'Chat';
export const FEATURES_COMM_PREFERENCE = 'CommPreference';
export const FEATURES_DELIVERY_PREFERENCE = 'DeliveryPreference';
export const FEATURES_MOBILENUMBER_VALIDATION = 'MobileNumberValidationAPI';
export const FEATURES_INVORA = 'invora';
export const FEATURES_DARKMODE = 'DarkMode'; // in lower case, the country setting that allows the dark theme

/** Delivery kinds of a quote, as the segments of its results and the rates request spell them. */
export const FEATURE_CODE_SHIPONLINE = 'Ship Online';
export const FEATURE_CODE_SHIPDROPOFF = 'Drop Off';
export const FEATURE_CODE_CALLFORBOOKING = 'CFB';

/** Payment kinds of a rates request that differ from the delivery kind. */
export const FEATURE_CODE_CREDITACCOUNT = 'CREDIT ACCOUNT';
export const FEATURE_CODE_IMPORT_DROPOFF = 'IMPORT DROP OFF';
export const FEATURE_CODE_EXPORT_DOMESTIC_DROPOFF = 'EXPORT/DOMESTIC DROP OFF';
