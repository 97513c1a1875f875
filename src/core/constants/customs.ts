/** Terms of trade: delivered at place unless an own account pays duties and taxes. */
export const SHIPMENTCREATE_CUSTOMTERMS_DEFAULTCODE = 'DAP';
export const SHIPMENTCREATE_CUSTOMTERMS_DEFAULTCODE_DDP = 'DDP';

/** A customs invoice made by the app from the items, and one that the user attaches. */
export const SHIPMENTCREATE_CREATE_INV_TYPE = 'M';
export const SHIPMENTCREATE_OWN_INV_TYPE = 'O';

/** Type of the reference rows that list reasons for export. */
export const SHIPMENTCREATION_PURPOSE_TYPE_EXPORT = 'LIST_REASON_FOR_EXPORT';

/** When an export needs a master reference number (MRN). */
export const SHIPMENTLABELPAPERWORK_TYPE_MRNPRICEVALUE = 'mrnPriceValue'; // from this declared value on
export const SHIPMENTLABELPAPERWORK_TYPE_MRNPRICECURRENCY = 'mrnPriceCurrency';
export const SHIPMENTLABELPAPERWORK_TYPE_MRNMANDATORYPLT = 'mrnMandatoryPLT'; // always for paperless trade
export const ADDRESS_MASTERREFERENCENUMBER = 'master reference number'; // its name among the reference types
