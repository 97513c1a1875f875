import { randomBytes } from 'node:crypto';

/** What every operation and page of one carrier shares. Each kind of data is a file of its own here, made with `kept`. */
export interface State {
  now(): Date;
  /** Writes one line. Passwords, tokens and whole addresses or numbers have no place in it. */
  log(line: string): void;
}

/** What a handler of the carrier's pages and files finds in its context. */
export interface CarrierEnv {
  Variables: { state: State };
}

/** Declares one kind of data: `users(state)` gives this carrier's own, made the first time somebody asks. */
export function kept<T>(make: (state: State) => T): (state: State) => T {
  const all = new WeakMap<State, { value: T }>();
  return (state) => {
    const own = all.get(state) ?? { value: make(state) };
    all.set(state, own);
    return own.value;
  };
}

/** A fresh `_id`. */
export const newId = (): string => randomBytes(12).toString('hex');
