/** Accounts of a shipment, by what they pay. */
export const ACCOUNT_TYPE_TRANSPORTATIONCHARGESACC = 'transportationChargesAcc';
export const ACCOUNT_TYPE_DUTIESANDTAXESACC = 'dutiesAndTaxesAcc';

/** What an account number is checked for. */
export const ACCOUNT_TYPE_SHIPMENT_MANIFESTATION = 'SM'; // creating a shipment
export const ACCOUNT_TYPE_SETTINGS = 'S'; // duties and taxes
export const ACCOUNT_TYPE_RATES = 'RT';
export const ACCOUNT_TYPE_PICKUP = 'PU';

/** How a shipment is paid. */
export const SHIPMENTCREATE_SHIPMENTACCOUNT = 'shipmentAccount';
export const SHIPMENTCREATE_SHIPMENTCARD = 'shipmentCreditCard';

export const SHIPMENTCREATION_PAYMENTPROVIDER_WORLDLINE = 'WL';
export const SHIPMENTCREATION_PAYMENTPROVIDER_IXOPAY = 'IP';
export const SHIPMENTCREATION_PAYMENTPROVIDER_PSM = 'PS';

/** Label keys of refusals begin so; the backend's code follows, for payments in lower case. */
export const SHIPMENTCREATE_PAYMENTERR_LABEL = 'clickflow_payment_err_';
export const PROMO_ERROR_PREFIX = 'promo_error_';

export const TRANSACTIONID_MODULE_SHIPMENTCREATION = 'SHIPMENTCREATION';
export const TRANSACTIONID_CHAR_LIST = 'abcdefghijklmnopqrstuvwxyz0123456789'; // what a guest's part of the id is drawn from

/** The web portal, when the backend is asked what it can do there. */
export const UICLIENT_PWA = 'PWA';
