/** How things stand; each tone has its colour, and words always say the same. */
export type Tone = 'info' | 'good' | 'care' | 'wrong';
