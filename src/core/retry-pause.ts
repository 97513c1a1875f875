/**
 * How long to leave in peace what has failed so many times in a row: not at all after the first time, then longer and longer. Each phone
 * waits for a time of its own, so that a backend that recovers isn't asked by all of them at once.
 */
export function retryPause(failures: number, first: number, longest: number): number {
  const pause = Math.min((2 ** Math.max(failures - 1, 0) - 1) * first, longest);
  return pause * (0.75 + Math.random() / 2);
}

const MINUTE = 60_000;

/** What the backend hasn't done, though it was asked: it is left in peace for longer and longer, also while it answers everything else. */
export class Refusals {
  private readonly all = new Map<string, { times: number; until: number }>();

  add(id: string): void {
    const times = (this.all.get(id)?.times ?? 0) + 1;
    this.all.set(id, { times, until: Date.now() + retryPause(times, 5 * MINUTE, 60 * MINUTE) });
  }

  remove(id: string): void {
    this.all.delete(id);
  }

  /** Whether it's time to ask again. */
  isOver(id: string): boolean {
    return (this.all.get(id)?.until ?? 0) <= Date.now();
  }
}
