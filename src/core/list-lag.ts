/** What this phone has done counts for so long, in milliseconds, whatever the backend's lists say: they may be some minutes behind. */
export const LIST_LAG = 300_000;
