/*
 * Values of the country settings for shipment creation.
 */

/** Whether a description of documents is proposed, and whether it may be changed. */
export const SHIPMENTCREATION_DOC_DESC_OVERWRITE_ALLOWED = 'ENABLED_OVERWRITE_ALLOWED';
export const SHIPMENTCREATION_DOC_DESC_OVERWRITE_NOT_ALLOWED = 'ENABLED_OVERWRITE_NOT_ALLOWED';
export const SHIPMENTCREATION_DOC_DESC_OVERWRITE_NOT_ALLOWED_ADD_DESC = 'ENABLED_OVERWRITE_NOT_ALLOWED_ADDITIONAL_DESCRIPTION'; // with a field for more

/** Who may ship without a label. */
export const SHIPMENTCREATION_LABELFREECONFIG_BOTH = 'BOTH';
export const SHIPMENTCREATION_LABELFREECONFIG_ACCOUNT = 'ACCOUNT_HOLDERS';
export const SHIPMENTCREATION_LABELFREECONFIG_NON_ACCOUNT = 'NON_ACCOUNT_HOLDERS';

/** Shipments that don't ask for a declared value. */
export const HIDE_DECLAREDVALUE_FOR_DOCUMENT_AND_DOMESTIC = 'Hide Declared Value for DOCUMENT and DOMESTIC shipments';
export const HIDE_DECLAREDVALUE_FOR_DOCUMENT = 'Hide Declared Value for DOCUMENT shipments';
export const HIDE_DECLAREDVALUE_FOR_DOMESTIC = 'Hide Declared Value for DOMESTIC shipments';
