import type { Fault } from './faults.ts';

/** Replies that arrive well and are no good, each made from the one that would have come. */
const ODD: Partial<Record<Fault, (reply: unknown) => unknown>> = {
  hollow: (reply) => (Array.isArray(reply) ? reply.map(() => ({})) : {}),
  gap: (reply) => (Array.isArray(reply) ? reply.map((row: unknown, index) => (index ? row : {})) : reply),
  declined: () => ({ statusCode: '500' }),
};

export async function spoiled(response: Response, fault: Fault | undefined): Promise<Response> {
  const spoil = fault && ODD[fault];
  return spoil && response.ok ? Response.json(spoil(await response.json())) : response;
}
