/** Yes and no in every field of requests, replies, settings and tables. */
export const INDICATOR_YES = 'Y';
export const INDICATOR_NO = 'N';
export const FLAG_YES = 'Y'; // yes of stored activity and read flags

/** What is in a shipment, as the quote and location forms count it. */
export const INDICATOR_PACKAGES = '1';
export const INDICATOR_BOTH = '3'; // documents and packages together
