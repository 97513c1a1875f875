/** The largest count in a bubble, and the text for any above it. */
export const MAX_BUBBLECOUNT = 99;
export const MAX_BUBBLECOUNT_DISP = '99+';

/** From this tap on, a failed sync shows its stored error. */
export const SYNC_CLICK_COUNT = 7;

/** From this many shipments on, the outbound list says that it doesn't show more. */
export const SHIPMENT_DISPLAY_LIMIT = 20;

/** Appended to the name of a place where the country asks for it. */
export const APPEND_TERRITORY = 'Territory';
