/*
 * Where a page was opened from, or what for. They never leave the device.
 */

export const PAGE_RATESANDTRANSIT = 'RatesAndTransit';
export const PAGE_FROMME = 'FromMe';
export const PAGE_SCHEDULEPICKUPACCOUNT = 'ScheduleAccount';
export const PAGE_SCHEDULEPICKUPCOMPLETED = 'ScheduleCompleted';

/** Openers of the service point locator. */
export const PAGE_SHIPMENTCREATIONDROPOFF = 'ShipmentCreationDropOff'; // the created shipment, or shipping without a label
export const PAGE_SHIPMENTCREATION_PICKUPDROPOFF = 'ShipmentCreationPickupDropOff';
export const PAGE_SHIPMENTCREATION_PRINTPOPOVER = 'ShipmentCreationPrintPopover';

export const SYNC_HOMENEWPAGE = 'HomeNewPage'; // the sync follows a sign-in or sign-out and leads to the side menu
export const KOREA_TERMS = 'TCS';
