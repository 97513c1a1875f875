/*
 * Each posted JSON envelope names its operation as service/method, and this handler carries it
 * through to a reply. Any fault found for it goes to suffer before the work and to spoiled after
 * it. In between, answer checks downtime, key, operation and token in that order, then runs the
 * operation. Errors are logged here and thrown on, so that onError in carrier.ts turns them into
 * responses.
 */
import type { Context, Handler } from 'hono';
import { bare } from './bare.ts';
import { apiKey, apiKeyAppVersionOnly } from './cipher.ts';
import { faults, suffer, typedFault } from './faults.ts';
import { spoiled } from './odd-replies.ts';
import { operations } from './operations/index.ts';
import type { Operation, OperationName, OperationRequest, Operations } from './operations/operation.ts';
import { refuse } from './refusals.ts';
import { isDown } from './state/notices.ts';
import { readToken, refuseToken, type Session } from './state/sessions.ts';
import type { CarrierEnv } from './state/state.ts';

interface Envelope {
  service: string;
  method: string;
  authentication: { provider: string; login?: string; token: string | null };
  data: unknown;
}

/** Answers the one address to which the app posts everything; `own` operations come before the shared ones, and are sent as they are. */
export function access(own: Partial<Operations> = {}): Handler<CarrierEnv> {
  return async (context) => {
    const { state } = context.var;
    // This stands outside the try because a refused envelope has no operation name to log under.
    const envelope = await readEnvelope(context.req.raw);
    const name = `${envelope.service}/${envelope.method}` as OperationName;
    try {
      // A fault set under the operation's name wins over one typed into the data.
      const fault = faults(state).get(name) ?? typedFault(envelope.data);
      await suffer(fault, context);
      const reply = await answer(name, own[name] ?? operations.get(name), envelope, context);
      state.log(`${name}: ${statusCode(reply) ?? '200'}`);
      const written = own[name] ? reply : bare(reply);
      return await spoiled(written instanceof Response ? written : context.json(written ?? null), fault);
    } catch (error) {
      state.log(`${name}: ${error instanceof Error ? error.message : String(error)}`);
      throw error;
    }
  };
}

async function answer(
  name: OperationName,
  operation: Operation<never> | undefined,
  envelope: Envelope,
  context: Context<CarrierEnv>,
): Promise<unknown> {
  const { state } = context.var;
  // The order decides which refusal wins: a carrier that is down answers 503 even to a wrong key,
  // and a wrong key gets 401 even for an unknown operation.
  if (isDown(state)) refuse('Service Unavailable', { statusCode: 503 });
  const key = name === 'common/appVersionDetails' ? apiKeyAppVersionOnly : apiKey;
  if (context.req.header('authorization') !== key) refuse('invalid_api_key', { statusCode: 401 });
  if (!operation) refuse('unknown_operation', { statusCode: 404, message: `The carrier has no operation ${name}` });

  // Reference data go to everybody, but only a renewal takes a token that has expired.
  const holder = await readToken(state, envelope.authentication.token, 'access').catch((error: unknown) => error as Error);
  // Other token errors stay in holder as a value and are thrown once the operation calls holder()
  // or user(), so one that calls neither works with a bad token.
  if (holder instanceof Error && holder.message === 'token_expired' && name !== 'registration/user_refreshtoken') throw holder;
  const request: OperationRequest<unknown> = {
    data: envelope.data,
    origin: new URL(context.req.url).origin,
    holder: () => orThrow(holder),
    user: () => orThrow(holder).user ?? refuseToken('invalid_token'),
    suffer: (fault) => suffer(fault, context),
  };
  return operation(request as OperationRequest<never>, state);
}

function orThrow(holder: Session | Error): Session {
  if (holder instanceof Error) throw holder;
  return holder;
}

async function readEnvelope(request: Request): Promise<Envelope> {
  const envelope = (await request.json().catch(() => null)) as Partial<Envelope> | null;
  const whole =
    typeof envelope?.service === 'string' &&
    typeof envelope.method === 'string' &&
    typeof envelope.authentication?.provider === 'string' &&
    typeof envelope.data === 'object';
  // Null passes as data, since its typeof is 'object', but missing data does not. A body that
  // isn't JSON has become null and ends in the same refusal.
  return whole
    ? (envelope as Envelope)
    : refuse('invalid_envelope', { message: 'The body needs service, method, authentication and data' });
}

function statusCode(reply: unknown): string | undefined {
  return typeof reply === 'object' && reply !== null && 'statusCode' in reply ? String(reply.statusCode) : undefined;
}
