// What the address page is opened for.
export const ADDRBOOK_TYPE_ADDRESSBOOK = 'Addressbook';
/**
 * The four profile and shipping values must be compared as whole texts:
 * 'AddressbookProfileAddressUpdate' begins with 'AddressbookProfileAddress', and all four begin
 * with 'Addressbook', so a prefix test would take one purpose for another.
 */
export const ADDRBOOK_TYPE_ADDRESSBOOK_PA = 'AddressbookProfileAddress';
export const ADDRBOOK_TYPE_ADDRESSBOOK_SA = 'AddressbookShippingAddress';
export const ADDRBOOK_TYPE_ADDRESSBOOK_PA_UPDATE = 'AddressbookProfileAddressUpdate';
export const ADDRBOOK_TYPE_ADDRESSBOOK_SA_UPDATE = 'AddressbookShippingAddressUpdate';
export const ADDRBOOK_SCHEDULEPICKUP_PAGE = 'SchedulePickup';
export const ADDRBOOK_BILLINGADDRESS_PAGE = 'BillingAddress';
export const ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE = 'ShipmentCreationShipFrom';
export const ADDRBOOK_SHIPMENTCREATESHIPTO_PAGE = 'ShipmentCreationShipTo';
export const ADDRBOOK_OTHER_PAGE = 'OtherAddress';
