import * as ApiStatusConstants from './api-statuses';
import { Outage } from './outage';

/** Ends the work when its time is up, with a failure. */
export async function within<T>(
  milliseconds: number,
  work: (signal: AbortSignal) => Promise<T>,
  failsWith: string = ApiStatusConstants.SHIP_TIMEOUR_TEXT,
): Promise<T> {
  const ending = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new Outage(failsWith));
      ending.abort();
    }, milliseconds);
  });
  try {
    return await Promise.race([work(ending.signal), timeUp]);
  } finally {
    clearTimeout(timer);
  }
}
