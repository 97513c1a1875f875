import { retryPause } from '@app/core/retry-pause';
import { Scheduler } from '@app/core/scheduler';

/** The longest pause while the backend is down, in periods. */
const LONGEST_PAUSE = 12;

/** Runs its work once a period, and less and less often while the backend is down. Made while a class is. */
export class PeriodicTimer {
  private readonly scheduler = new Scheduler();
  private isStarted = false;
  /** How many runs in a row have found the backend down. */
  private outages = 0;

  constructor(
    private readonly period: () => number,
    private readonly work: () => Promise<unknown>,
  ) {}

  /** Starts, or starts the time anew. */
  start(): void {
    this.isStarted = true;
    this.scheduler.stopAll();
    const period = this.period();
    const pause = retryPause(this.outages, period, LONGEST_PAUSE * period);
    this.scheduler.after(period + pause, () => {
      this.work()
        .catch((error: unknown) => console.error('Periodic work failed', error))
        .finally(() => this.start());
    });
  }

  noteOutage(isDown: boolean): void {
    const wasDown = this.outages > 0;
    this.outages = isDown ? this.outages + 1 : 0;
    if (wasDown && !isDown && this.isStarted) this.start();
  }
}
