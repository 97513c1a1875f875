import { signal } from '@angular/core';

/** One attempt at a time: taps while it runs do nothing, and every ending frees the button. */
export class Attempt {
  private readonly busy = signal(false);
  readonly running = this.busy.asReadonly();

  async run(work: () => Promise<unknown>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await work();
    } finally {
      this.busy.set(false);
    }
  }
}
