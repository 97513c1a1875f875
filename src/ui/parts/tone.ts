import { IconName } from './icons';

/** How things stand; each tone has its colour, and words always say the same. */
export type Tone = 'info' | 'good' | 'care' | 'wrong';

export const TONE_ICONS: Record<Tone, IconName> = { info: 'info', good: 'done', care: 'warn', wrong: 'warn' };
