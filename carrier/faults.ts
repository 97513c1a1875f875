import type { HttpBindings } from '@hono/node-server';
import type { Context } from 'hono';
import { setTimeout as pause } from 'node:timers/promises';
import { Refusal, refuse } from './refusals.ts';
import { kept, type State } from './state/state.ts';

const NAMED = ['hang', 'error', 'drop', 'outage', 'unauthorized', 'hollow', 'gap', 'declined'] as const;

/** What can go wrong: so many milliseconds of delay, or what the README tells under these names. */
export type Fault = number | (typeof NAMED)[number];

/** Faults switched on, by operation ("shipments/tracking") or path ("/static/languages/en.json"). */
export const faults = kept(() => new Map<string, Fault>());

/** Lets one operation, or each, fail the first time, or times, that it's asked for from now on. Tells how often each has failed. */
export function failOnce(state: State, operation?: string, times = 1): ReadonlyMap<string, number> {
  const failed = new Map<string, number>();
  faults(state).get = (name) => {
    const before = failed.get(name) ?? 0;
    if (name.startsWith('/') || before === times || (operation && operation !== name)) return undefined;
    failed.set(name, before + 1);
    return 'outage';
  };
  return failed;
}

/** Words that people and tests put into any text they type, like "ann+slow@trevik.example" or "Brussels +drop". */
const TYPED: Record<string, Fault> = { slow: 5000, ...Object.fromEntries(NAMED.map((name) => [name, name])) };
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

/** Words with which a request is carried out, but its answer doesn't arrive, or is HTTP 500. */
const LOST_ANSWERS = { '+late': 'hang', '+lost': 'drop', '+broken': 'error' } as const;

/** For operations to call when their work is done. */
export async function loseAnswer(typed: string, happen: (fault: Fault) => Promise<void>): Promise<void> {
  for (const [word, fault] of Object.entries(LOST_ANSWERS)) if (typed.includes(word)) await happen(fault);
}

/** What a caller of `fetch` gets when no answer comes. */
export class ConnectionLost extends TypeError {
  override message = 'Connection lost';
}

/** Lets a fault happen to a request; after a mere delay, and for an odd reply, the request goes on. */
export async function suffer(fault: Fault | undefined, context: Context): Promise<void> {
  if (typeof fault === 'number') await pause(fault);
  if (fault === 'error') refuse('Server Error', { statusCode: 500 });
  if (fault === 'outage') refuse('Bad Gateway', { statusCode: 502 });
  if (fault === 'unauthorized') throw new Refusal(401, { statusCode: 401, message: 'Unauthorized' }, 'Unauthorized');
  if (fault === 'hang') await new Promise((resolve) => context.req.raw.signal.addEventListener('abort', resolve));
  if (fault === 'hang' || fault === 'drop') {
    // Without a port there is no connection, and the error alone reaches the caller.
    (context.env as Partial<HttpBindings> | undefined)?.incoming?.socket.destroy();
    throw new ConnectionLost();
  }
}
