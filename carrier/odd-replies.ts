import type { Fault } from './faults.ts';

/** Replies that arrive well and are no good, each made from the one that would have come. */
const ODD: Partial<Record<Fault, (reply: unknown) => unknown>> = {
  numbers: withNumbers,
  hollow: (reply) => (Array.isArray(reply) ? reply.map(() => ({})) : {}),
  declined: () => ({ statusCode: '500' }),
};

export async function spoiled(response: Response, fault: Fault | undefined): Promise<Response> {
  const spoil = fault && ODD[fault];
  return spoil && response.ok ? Response.json(spoil(await response.json())) : response;
}

function withNumbers(value: unknown): unknown {
  if (typeof value === 'string') return Number(value) || 7;
  if (Array.isArray(value)) return value.map(withNumbers);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, withNumbers(member)]));
}
