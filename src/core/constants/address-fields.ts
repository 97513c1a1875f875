// Names of the rules for address fields.
export const ADDRESS_NAME = 'name';
export const ADDRESS_COMPANYNAME = 'company';
export const ADDRESS_ADDRESS1 = 'address1';
export const ADDRESS_ADDRESS2 = 'address2';
export const ADDRESS_ADDRESS3 = 'address3';
export const ADDRESS_POSTALCODE = 'postalCode';
export const ADDRESS_ZIP = 'zip';
export const ADDRESS_SUBURB = 'suburb';
export const ADDRESS_STATE = 'state';
export const ADDRESS_PROVINCE = 'province';
export const ADDRESS_EORI = 'eori';
export const ADDRESS_PII = 'pii';
export const ADDRESS_VATTAXID = 'vat/taxId';
export const ADDRESS_RESIDENTIALADDRESS = 'residentialAddress';

// Whom a rule is for; one without a type is for both.
export const ADDRESS_SHIPPER = 'shipper';
export const ADDRESS_RECEIVER = 'receiver';

// Shipments that may go to a residential address.
export const ADDRESS_RESIDENTIALADDRESS_SCBOTH = 'BOTH';
export const ADDRESS_RESIDENTIALADDRESS_SCCLICKFLOW = 'CLICKFLOW';
export const ADDRESS_RESIDENTIALADDRESS_SCWALKFLOW = 'WALKFLOW';

/** The service that suggests addresses. */
export const ADDRESS_SETTING_ULVO = 'ULVO';

/** The sender's side, when a tax number is checked. */
export const SHIPMENT_ORIGIN = 'origin';

// Registrations in the backend's settings for tax numbers.
/** The unified social credit code of China. */
export const ADDRBOOK_USCI_TAX = 'DUN';
/** A company registration number. */
export const ADDRBOOK_CRN_TAX = 'RGP';

// Phones: type codes, the number that is edited, and default texts.
export const OTHER_PHONE_MOB = 'MOB';
export const OTHER_PHONE_TEL = 'TEL';
