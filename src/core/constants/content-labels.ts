/*
 * Texts that the backend keeps: each is asked for by a type and a label key.
 */

export const SHIPMENTLABELCMS_TYPE_SHIPMENTPROTECTIONLINK = 'ShipmentProtectionLink';
export const SHIPMENTLABELCMS_LABEL_SHIPMENTPROTECTIONLINK = 'shipment-type_paragraph_insure-shipment';

export const SHIPMENTLABELCMS_TYPE_VATRECEIPT = 'VatReceipt';
export const SHIPMENTLABELCMS_LABEL_TREVIKVATRECEIPT = 'trevik-vat-receipt';

/** The guarantee on the quote pages: the text of its link, and the address of its document. */
export const SHIPMENTLABELCMS_TYPE_GARVIOLABEL = 'GarvioLabel';
export const SHIPMENTLABELCMS_LABEL_GARVIOGUARANTEE = 'garvio-guarantee';
export const SHIPMENTLABELCMS_TYPE_GARVIOURL = 'GarvioURL';
export const SHIPMENTLABELCMS_LABEL_GARVIOURLLABEL = 'quote_value-label_garvio-guarantee';

/** Titles of the declarations on an invoice; the three after the type are its label keys. */
export const SHIPMENTLABELCMS_TYPE_INVOICE = 'invoice';
export const SHIPMENTLABELCMS_LABEL_EUR1DECLARATIONSTATEMENT = 'eur1-declaration-statement';
export const SHIPMENTLABELCMS_TYPE_CITIESDECLARATIONSTATEMENT = 'cites-declaration-statement';
export const SHIPMENTLABELCMS_TYPE_NAFTADECLARATIONSTATEMENT = 'nafta-declaration-statement';
export const SHIPMENTLABELCMS_TYPE_CERTIFICATEOFORIGIN = 'certificate-of-origin';
export const SHIPMENTLABELCMS_LABELKEY_CERTIFICATEOFORIGIN = 'certificate-of-origin';

export const SHIPMENTLABELCMS_TYPE_SHIPMENTRECEIPT = 'shipmentReceipt';
export const SHIPMENTLABELCMS_LABELKEY_SHIPMENTRECEIPT = 'shipment-receipt';

/** About the master reference number (MRN) of an export. */
export const SHIPMENTLABELCMS_TYPE_MRNREFERENCENUMBER = 'master reference number';
export const SHIPMENTLABELCMS_LABEL_MRNDESC = 'master-reference-number_paragraph_add-mrn-mandatory'; // it is mandatory
export const SHIPMENTLABELCMS_LABEL_MRNDESCURL = 'master-reference-number_paragraph_add-mrn-mandatory_url';
export const SHIPMENTLABELCMS_LABEL_MRNITEMERRORMSG = 'master-reference-number-row_error_mrn-value-format';
export const SHIPMENTLABELCMS_LABEL_MRNINFOMSG = 'master-reference-number_msg_mrn-is-optional'; // it is optional

/** Names of the customs procedures; each procedure brings its label key. */
export const SHIPMENTLABELCMS_TYPE_MRNCUSTOMPROCEDURES = 'CUSTOM PROCEDURES';

/** Transport security, for whoever books a pickup. */
export const SHIPMENTLABELCMS_TYPE_SHIPMENTPICKUPTSA = 'SHIPMENT PICKUP TSA';
export const SHIPMENTLABELCMS_LABEL_SHIPMENTPICKUPTSA = 'shipment-pickup_LB_TSA_paragraph-test_CMS';

/** Label keys of the consent texts. */
export const SHIPMENTLABEL_COMMON_CONSENT_DETAILS = 'common_consent_details'; // for shipments and pickups
export const SHIPMENTLABEL_REGISTRATION_CONSENT_DETAILS = 'registration_consent_details';
export const SHIPMENTLABEL_LIVECHAT_CONSENT_DETAILS = 'liveChat_consent_details';
