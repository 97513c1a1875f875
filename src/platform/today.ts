import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { getToday } from '@app/core/utils/date-now';
import { AppLife } from './app-life';

const EVERY_TEN_SECONDS = 10_000;

/** The device's day as a signal, for screens that stand open over midnight or in the background. */
@Injectable({ providedIn: 'root' })
export class Today {
  private readonly current = signal(getToday());
  /** YYYY-MM-DD */
  readonly day = this.current.asReadonly();

  constructor() {
    const look = () => this.current.set(getToday());
    const resumes = inject(AppLife).onResume(look);
    const timer = setInterval(look, EVERY_TEN_SECONDS);
    inject(DestroyRef).onDestroy(() => {
      resumes.unsubscribe();
      clearInterval(timer);
    });
  }
}
