import { joined } from './operation.ts';
import { tokens } from './tokens.ts';

/** All that the carrier answers: a line for each area. */
export const operations = joined([tokens]);
