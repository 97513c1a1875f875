import { signal } from '@angular/core';
import { Latest } from '@app/core/latest';
import { patiently } from '@app/core/look-up';
import { Scheduler } from '@app/core/scheduler';

export interface Found<T> {
  /** The text that was asked about. */
  text: string;
  list: readonly T[];
  failed: boolean;
}

/** What is found while somebody types: asked for after a pause, and only the answer to the latest text counts. Made where `inject` works. */
export class Suggestions<T> {
  private readonly latest = new Latest();
  private readonly scheduler = new Scheduler();
  private readonly answer = signal<Found<T> | undefined>(undefined);
  private readonly waiting = signal(false);

  /** Stays until the next answer comes, so that the list doesn't flicker with each key. */
  readonly found = this.answer.asReadonly();
  readonly busy = this.waiting.asReadonly();

  ask(text: string, pause: number, find: () => Promise<readonly T[]>): void {
    const call = this.restart();
    this.waiting.set(true);
    this.scheduler.after(pause, () => void this.take(text, patiently(find), call));
  }

  clear(): void {
    this.restart();
    this.waiting.set(false);
    this.answer.set(undefined);
  }

  private restart(): AbortSignal {
    this.scheduler.stopAll();
    return this.latest.next();
  }

  private async take(text: string, finding: Promise<readonly T[]>, call: AbortSignal): Promise<void> {
    const list = await finding.catch(() => undefined);
    if (call.aborted) return;
    this.waiting.set(false);
    this.answer.set({ text, list: list ?? [], failed: !list });
  }
}
