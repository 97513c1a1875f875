export const SCHEDULE_PICKUP_TYPE_A = 'A';
export const SCHEDULE_PICKUP_TYPE_S = 'S';

export const SCHEDULE_PICKUP_STATUS_SCHEDULED = 'SCHEDULED';
export const SCHEDULE_PICKUP_STATUS_IN_PROGRESS = 'IN PROGRESS';
export const SCHEDULE_PICKUP_STATUS_CANCELLED = 'CANCELLED';
export const SCHEDULE_PICKUP_STATUS_EXCEPTION = 'EXCEPTION';
export const SCHEDULE_PICKUP_STATUS_COMPLETED = 'COMPLETED';

// How a guest proves a shipment, and which of the ways a country offers.
export const PICKUP_TYPE_ACCOUNT = 'Account';
export const PICKUP_TYPE_WAYBILL = 'WayBill';
export const SCHEDULE_PICKUP_OPTION_WAYBILLACCNO = 'Both Trevik Account Number and Waybill Number';
export const SCHEDULE_PICKUP_OPTION_ACCNO = 'Only Trevik Account Number';
export const SCHEDULE_PICKUP_OPTION_WAYBILL = 'Only Waybill Number';

// Where the parcel waits: shown by label key, sent as English text.
export const SCHEDULE_PICKUP_RECEPTION = 'schedule_reception';
export const SCHEDULE_PICKUP_BACK = 'schedule_back';
export const SCHEDULE_PICKUP_FRONT = 'schedule_front';
export const SCHEDULE_PICKUP_LOADING = 'schedule_loading';
export const SCHEDULE_PICKUP_OTHER = 'schedule_other';
export const SCHEDULE_PICKUP_RECEPTION_TEXT = 'Reception';
export const SCHEDULE_PICKUP_BACK_TEXT = 'Back door';
export const SCHEDULE_PICKUP_FRONT_TEXT = 'Front door';
export const SCHEDULE_PICKUP_LOADING_TEXT = 'Loading dock';

// Weight alerts, which the backend words.
export const SCHEDULE_PICKUP_TYPE_PUALERT = 'PUALERT';
export const SCHEDULE_PICKUP_IN_RANGE_KEY = 'schedule-pickup_alert_total-weight';
export const SCHEDULE_PICKUP_MAX_KEY = 'schedule-pickup_error_max-total-weight';
export const SCHEDULE_PICKUP_MAX_VALUE = '{maxValue}';
