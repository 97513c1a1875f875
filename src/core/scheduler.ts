import { DestroyRef, inject } from '@angular/core';

/** Delays, polls and countdowns that end with the component (or service) that made them. */
export class Scheduler {
  private readonly running = new Set<() => void>();

  constructor(destroyRef = inject(DestroyRef)) {
    destroyRef.onDestroy(() => this.stopAll());
  }

  /** Runs `work` once; the returned function calls it off. */
  after(milliseconds: number, work: () => void): () => void {
    const timer = setTimeout(() => {
      this.running.delete(stop);
      work();
    }, milliseconds);
    const stop = () => {
      clearTimeout(timer);
      this.running.delete(stop);
    };
    this.running.add(stop);
    return stop;
  }

  /** Runs `work` again and again, first after one period; the returned function ends it. */
  every(milliseconds: number, work: () => void): () => void {
    const timer = setInterval(work, milliseconds);
    const stop = () => {
      clearInterval(timer);
      this.running.delete(stop);
    };
    this.running.add(stop);
    return stop;
  }

  stopAll(): void {
    for (const stop of [...this.running]) stop();
  }
}
