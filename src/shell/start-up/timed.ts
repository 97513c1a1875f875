/** Notes when a part of the start began and ended; `npm run bench` reads it. */
export async function timed<T>(part: string, work: () => Promise<T>): Promise<T> {
  const start = performance.now();
  try {
    return await work();
  } finally {
    performance.measure(`start: ${part}`, { start });
  }
}
