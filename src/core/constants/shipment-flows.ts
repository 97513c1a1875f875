/** Type of a created shipment and of a rates request: picked up by a courier, brought to a service point, or just a quote. */
export const SHIPMENTCREATE_TYPE_CLICKFLOW = 'ClickFlow';
export const SHIPMENTCREATE_TYPE_WALKFLOW = 'WalkFlow';
export const SHIPMENTCREATE_TYPE_QUOTE = 'Quote';

/** The same two flows as categories of a rates request. */
export const RATES_SHIPMENTCATEGORY_CLICKFLOW = 'clickFlow';
export const RATES_SHIPMENTCATEGORY_WALKFLOW = 'walkFlow';

/** The same two flows as the home page keeps them for looking up packages. */
export const SHIPMENTINSURANCE_TYPE_CLICKFLOW = 'clickFlow';
export const SHIPMENTINSURANCE_TYPE_WALKFLOW = 'walkFlow';

/** A country's flow that takes only packages or only documents; any other value allows both. */
export const SHIPPING_TYPE_PACKAGE = 'PACKAGE';
export const SHIPPING_TYPE_DOCUMENT = 'DOCUMENT';
