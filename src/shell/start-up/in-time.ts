/** How long somebody who has used the app before waits for answers that the first page doesn't need. */
const PATIENCE = 1000;

/** The answer, or nothing when it takes too long; the work goes on then. */
export function inTime<T>(work: Promise<T>, patience = PATIENCE): Promise<T | undefined> {
  return Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, patience))]);
}
