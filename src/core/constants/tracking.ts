export const CHECK_POINT_STATUS_PICKED_UP = 'PICKED UP';
export const CHECK_POINT_STATUS_IN_TRANSIT = 'IN TRANSIT';
export const CHECK_POINT_STATUS_OUT_FOR_DELIVERY = 'OUT FOR DELIVERY';
export const CHECK_POINT_STATUS_PARTIAL_DELIVERY = 'PARTIAL DELIVERY';
export const CHECK_POINT_STATUS_DELIVERED = 'DELIVERED';
export const CHECK_POINT_STATUS_EXCEPTION = 'EXCEPTION';
export const CHECK_POINT_STATUS_READY_FOR_COLLECTION = 'READY FOR COLLECTION';
export const CHECK_POINT_STATUS_RETURNED = 'RETURNED';

// Checkpoint codes: delivered, closed, delivery scheduled.
export const SHIPMENT_CHECKPOINT_OK = 'OK';
export const SHIPMENT_CHECKPOINT_DD = 'DD';
export const SHIPMENT_CHECKPOINT_TP = 'TP';
export const SHIPMENT_CHECKPOINT_BR = 'BR';

export const SHIPMENT_CHECKPOINT_CS = 'CS';
export const SHIPMENT_CHECKPOINT_SS = 'SS';
export const SHIPMENT_CHECKPOINT_RT = 'RT';
export const SHIPMENT_CHECKPOINT_DS = 'DS';

export const SHIPMENT_CHECKPOINT_WC = 'WC';

// Exceptions after which the delivery can't be changed any more.
export const EXCEPTION_DS = 'DS';
export const EXCEPTION_SS = 'SS';
export const EXCEPTION_CS = 'CS';

// What the receiver is asked to do: act (pay duties), collect at a service point.
export const SHIPMENT_ACTION_REQUIRED_AR = 'AR';
export const SHIPMENT_ACTION_DESC_DTD = 'DTD';
export const SHIPMENT_ACTION_REQUIRED_SR = 'SR';
export const SHIPMENT_ACTION_DESC_SPC = 'SPC';

/** There is an image that proves the delivery. */
export const IS_POP_IND = 'Y';

export const SHIPMENT_BY_EOD = 'by end of day';
export const SHIPMENT_EOD = 'end of day';

export const CHANGEDELIVERY_TYPE_DEEPLINK = 'deeplink';
export const CHANGEDELIVERY_TYPE_TRACKDETAILS = 'trackDetails';

export const IS_SHIPMENT_TOME = 'Y';
export const IS_SHIPMENT_FROMME = 'N';
