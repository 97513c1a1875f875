import { Tone } from '@app/core/tone';
import { IconName } from './icons';

export const TONE_ICONS: Record<Tone, IconName> = { info: 'info', good: 'done', care: 'warn', wrong: 'warn' };
