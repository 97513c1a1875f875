/** For so long, in milliseconds, the backend's lists may lack what was just done. */
export const LIST_LAG = 300_000;
