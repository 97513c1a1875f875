/** How long somebody who has used the app before waits for answers that the first page doesn't need. */
const PATIENCE = 1000;

/** The answer, or nothing when it takes too long; the work goes on then. */
export async function inTime<T>(work: Promise<T>): Promise<T | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), PATIENCE);
  });
  return Promise.race([work, timeUp]).finally(() => clearTimeout(timer));
}
