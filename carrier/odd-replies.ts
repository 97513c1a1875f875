import type { Fault } from './faults.ts';

/** Replies that arrive well and are no good, each made from the one that would have come. */
const ODD: Partial<Record<Fault, (reply: unknown) => unknown>> = {
  markup,
  hollow: (reply) => (Array.isArray(reply) ? reply.map(() => ({})) : {}),
  gap: (reply) => (Array.isArray(reply) ? reply.map((row: unknown, index) => (index ? row : {})) : reply),
  declined: () => ({ statusCode: '500' }),
};

export async function spoiled(response: Response, fault: Fault | undefined): Promise<Response> {
  const spoil = fault && ODD[fault];
  return spoil && response.ok ? Response.json(spoil(await response.json())) : response;
}

function markup(value: unknown): unknown {
  if (typeof value === 'string') return '<h1>Welcome to our hotel</h1>';
  if (Array.isArray(value)) return value.map(markup);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, markup(member)]));
}
