import { Hono } from 'hono';
import settings from '../settings/local.json' with { type: 'json' };
import { access } from './access.ts';
import { ConnectionLost, faults, suffer, type Fault } from './faults.ts';
import { files } from './files.ts';
import { spoiled } from './odd-replies.ts';
import type { Operations } from './operations/operation.ts';
import { pages } from './pages/index.ts';
import { Refusal } from './refusals.ts';
import { maintenance, notices, type MaintenanceNotice } from './state/notices.ts';
import type { CarrierEnv, State } from './state/state.ts';

export interface CarrierOptions {
  /** The carrier's clock; tests turn it. */
  now?: () => Date;
  /** Gets each line of the log as it is written. */
  print?: (line: string) => void;
  /** The folder of the app that is served. */
  app?: string;
  /** Answers of this carrier alone, before the shared ones. */
  operations?: Partial<Operations>;
  /** Faults from the start, by operation or path. */
  faults?: Record<string, Fault>;
  maintenance?: MaintenanceNotice['typeDownOrNotify'];
}

export interface Carrier {
  /** Answers a request without any port. */
  readonly fetch: (request: Request, connection?: object) => Response | Promise<Response>;
  readonly state: State;
  readonly log: readonly string[];
}

/** A carrier of one's own: nothing is shared with any other. */
export function createCarrier(options: CarrierOptions = {}): Carrier {
  const log: string[] = [];
  const state: State = {
    now: options.now ?? (() => new Date()),
    log: (line) => {
      log.push(line);
      options.print?.(line);
    },
  };
  for (const [name, fault] of Object.entries(options.faults ?? {})) faults(state).set(name, fault);
  if (options.maintenance) notices(state).push(maintenance(options.maintenance));

  const app = new Hono<CarrierEnv>();
  app.use(async (context, next) => {
    context.set('state', state);
    const fault = faults(state).get(context.req.path);
    await suffer(fault, context);
    await next();
    if (fault) context.res = await spoiled(context.res, fault);
  });
  app.post(`/access/access/${settings.publicPackageId}`, access(options.operations));
  app.get('/maintain/status.json', (context) => context.json(notices(state)));
  for (const [path, page] of Object.entries(pages)) app.route(path, page);
  app.route('/', files(options.app ?? 'dist'));

  app.onError((error, context) => {
    if (error instanceof ConnectionLost) throw error;
    if (error instanceof Refusal) return context.json(error.body, error.status);
    state.log(error.stack ?? error.message);
    return context.json({ statusCode: 500, message: error.message, error: 'Server Error' }, 500);
  });
  return { fetch: app.fetch, state, log };
}
