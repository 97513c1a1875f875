import { retryPause } from './retry-pause';

/** A look-up that ended without an answer. "None" is an answer, this isn't: whoever reads it has to ask again or to say what is missing. */
export const FAILED = Symbol('look-up failed');

/** What a look-up ended with: its answer (perhaps `undefined` or an empty list, for "there is none"), or that it failed. */
export type LookedUp<T> = T | typeof FAILED;

/** Waits for a look-up whose failure was already logged, and leaves it to the compiler to ask what happens then. */
export const lookUp = <T>(answer: Promise<T>): Promise<LookedUp<T>> => answer.catch(() => FAILED);

/** In milliseconds. */
const PAUSE = 1000;

/** Asks a second time, a moment later, when an answer was lost. Only for what may reach the backend twice. */
export async function patiently<T>(ask: () => PromiseLike<T>, isLost: (error: unknown) => boolean = () => true): Promise<T> {
  try {
    return await ask();
  } catch (error) {
    if (!isLost(error)) throw error;
    await new Promise((resolve) => setTimeout(resolve, retryPause(2, PAUSE, PAUSE)));
    return ask();
  }
}
