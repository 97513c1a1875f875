import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';
import { setTimeout as pause } from 'node:timers/promises';
import { refuse } from './refusals.ts';
import { kept } from './state/state.ts';

/** What can go wrong on the way: so many milliseconds of delay, no answer at all, an HTTP 500, a lost connection. */
export type Fault = number | 'hang' | 'error' | 'drop';

/** Faults switched on, by operation ("shipments/tracking") or path ("/static/languages/en.json"). */
export const faults = kept(() => new Map<string, Fault>());

/** Words that people and tests put into any text they type, like "ann+slow@trevik.example" or "Brussels +drop". */
const TYPED: Record<string, Fault> = { slow: 5000, hang: 'hang', error: 'error', drop: 'drop' };
const TYPED_WORD = new RegExp(`\\+(${Object.keys(TYPED).join('|')})\\b`);
const LONGEST_TYPED = 200;

export function typedFault(data: unknown): Fault | undefined {
  if (typeof data === 'string') return data.length > LONGEST_TYPED ? undefined : TYPED[TYPED_WORD.exec(data)?.[1] ?? ''];
  if (typeof data !== 'object' || data === null) return undefined;
  for (const value of Object.values(data)) {
    const fault = typedFault(value);
    if (fault !== undefined) return fault;
  }
  return undefined;
}

/** What a caller of `fetch` gets when no answer comes. */
export class ConnectionLost extends TypeError {
  override message = 'Connection lost';
}

/** Lets a fault happen to a request; after a mere delay the request goes on. */
export async function suffer(fault: Fault | undefined, context: Context): Promise<void> {
  if (typeof fault === 'number') await pause(fault);
  if (fault === 'error') refuse('Server Error', { statusCode: 500 });
  if (fault === 'hang') await new Promise((resolve) => context.req.raw.signal.addEventListener('abort', resolve));
  if (fault === 'hang' || fault === 'drop') {
    // Without a port there is no connection, and the error alone reaches the caller.
    (context.env as Partial<HttpBindings> | undefined)?.incoming?.socket.destroy();
    throw new ConnectionLost();
  }
}
