/** Yes and no in every field of requests, replies, settings and tables. */
export const INDICATOR_YES = 'Y';
export const INDICATOR_NO = 'N';
