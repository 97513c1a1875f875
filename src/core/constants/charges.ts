/** Category of a line in a rate. */
export const SHIPMENTCREATE_PRODUCTCATEGORY_PRODUCT = 'product';
export const SHIPMENTCREATE_PRODUCTCATEGORY_BUNDLEDSERVICE = 'bundledService'; // included with the product
export const SHIPMENTCREATE_PRODUCTCATEGORY_OPTIONALSERVICE = 'optionalServices';
export const SHIPMENTCREATE_PRODUCTCATEGORY_TAX = 'tax';
export const SHIPMENTCREATE_PRODUCTCATEGORY_DISCOUNTAPPLIED = 'discountApplied';

/** The charge code that decides where the cost summary files a line, whatever its category. */
export const SHIPMENTCREATE_RATES_SCH = 'SCH'; // included service

export const SHIPMENTCREATE_PRODUCT_FUEL = 'FF';

/** Names of the transport and tax lines, in upper case. */
export const SHIPMENTCREATE_RATES_TRANSPORTATION_COST = 'TRANSPORTATION CHARGES';
export const SHIPMENTCREATE_RATES_VATTAX_COST = 'VAT/TAX';

/** Charge codes that go out with a new shipment. */
export const XKT_SERVICECHARGECODE_XCH = 'XCH'; // chargeable services
export const XKT_SERVICECHARGECODE_TEC = 'TEC'; // technical services

export const XKT_SERVICECODE_AA = 'AA'; // Saturday delivery abroad
export const XKT_SERVICECODE_AG = 'AG'; // Saturday delivery within the country
export const XKT_SERVICECODE_DD = 'DD'; // duties and taxes paid by the shipper
export const XKT_SERVICECODE_DU = 'DU'; // importer of record
export const XKT_SERVICECODE_TK = 'TK'; // residential address
export const XKT_SERVICECODE_DS = 'DS'; // duties and taxes left to the receiver
export const XKT_SERVICECODE_PT = 'PT'; // data staging
export const XKT_SERVICECODE_WY = 'WY'; // paperless trade
export const XKT_SERVICECODE_PZ = 'PZ'; // shipment without a label
export const XKT_SERVICECODE_EA = 'EA'; // filed with the included services
export const XKT_SERVICECODE_II = 'II'; // insurance
export const XKT_SERVICECODE_IE = 'IE'; // insurance
export const XKT_SERVICECODE_IB = 'IB'; // extended liability
export const XKT_SERVICECODE_IG = 'IG'; // extended liability

/** Products in pairs: of each pair only one is offered. */
export const XKT_PRODUCTCODE_P = 'P';
export const XKT_PRODUCTCODE_8 = '8';
export const XKT_PRODUCTCODE_G = 'G';
export const XKT_PRODUCTCODE_N = 'N';
export const XKT_PRODUCTCODE_7 = '7';
export const XKT_PRODUCTCODE_D = 'D';
