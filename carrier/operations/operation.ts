import type { Fault } from '../faults.ts';
import type { Holder, Session } from '../state/sessions.ts';
import type { State } from '../state/state.ts';

/** What the app sent. `Data` names the fields that an operation reads; mark as optional what may be missing. */
export interface OperationRequest<Data = Record<string, unknown>> {
  readonly data: Data;
  /** Scheme, host and port by which the app reached the carrier: the start of every link to its own pages. */
  readonly origin: string;
  /** The signed-in user; everybody else is refused. */
  readonly user: () => NonNullable<Holder['user']>;
  /** The signed-in user or the guest who proved a number; everybody else is refused. */
  readonly holder: () => Session;
  /** Lets a fault happen, for known inputs that stand for one. */
  readonly suffer: (fault: Fault) => Promise<void>;
}

/** Answers with the reply's body, or a whole `Response`; says no with `refuse` or `decline`. */
export type Operation<Data = Record<string, unknown>> = (request: OperationRequest<Data>, state: State) => unknown;

export type OperationName = `${'common' | 'registration' | 'shipments' | 'rates' | 'notifications'}/${string}`;

/** An area's operations by "service/method". */
export type Operations = Record<OperationName, Operation<never>>;

export function joined(areas: Operations[]): Map<string, Operation<never>> {
  const all = new Map<string, Operation<never>>();
  for (const [name, operation] of areas.flatMap((area) => Object.entries(area))) {
    if (all.has(name)) throw new Error(`Two areas answer ${name}`);
    all.set(name, operation);
  }
  return all;
}
