/** Add-ons of a rate that mean insurance (II, IE) or extended liability (IB, IG). */
export const SHIPMENTCREATE_RATES_II = 'II';
export const SHIPMENTCREATE_RATES_IE = 'IE';
export const SHIPMENTCREATE_RATES_IB = 'IB';
export const SHIPMENTCREATE_RATES_IG = 'IG';

/** Insurance settings for packages; any other type is for documents. */
export const SHIPMENTCREATE_INSURANCE_II = 'II';
export const SHIPMENTCREATE_INSURANCE_IE = 'IE';

/** Who is offered insurance; letter case doesn't count. */
export const SHIPMENTINSURANCE_SHIPMENTTYPE_NONACCOUNTDOMESTIC = 'NonAccountDomestic';
export const SHIPMENTINSURANCE_SHIPMENTTYPE_NONACCOUNTINTERNATIONAL = 'NonAccountInternational';
export const SHIPMENTINSURANCE_SHIPMENTTYPE_NONACCOUNTBOTH = 'NonAccountBoth';
export const SHIPMENTINSURANCE_SHIPMENTTYPE_ACCOUNTDOMESTIC = 'AccountDomestic';
export const SHIPMENTINSURANCE_SHIPMENTTYPE_ACCOUNTINTERNATIONAL = 'AccountInternational';
export const SHIPMENTINSURANCE_SHIPMENTTYPE_ACCOUNTBOTH = 'AccountBoth';
export const SHIPMENTINSURANCE_SHIPMENTTYPE_ALL = 'All'; // also stands for none given
