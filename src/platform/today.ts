import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { getTodayDeviceOffset2 } from '@app/core/utils/date-now';
import { AppLife } from './app-life';

const EVERY_TEN_SECONDS = 10_000;
const toTheMinute = () => getTodayDeviceOffset2().slice(0, 16);

/** The device's time as signals, for what stands open over lunch, over midnight or in the background. */
@Injectable({ providedIn: 'root' })
export class Today {
  private readonly current = signal(toTheMinute());
  /** YYYY-MM-DDTHH:mm */
  readonly minute = this.current.asReadonly();
  /** YYYY-MM-DD */
  readonly day = computed(() => this.minute().slice(0, 10));

  constructor() {
    let timer: ReturnType<typeof setTimeout>;
    const look = () => {
      clearTimeout(timer);
      this.current.set(toTheMinute());
      timer = setTimeout(look, EVERY_TEN_SECONDS);
    };
    look();
    const resumes = inject(AppLife).onResume(look);
    inject(DestroyRef).onDestroy(() => {
      resumes.unsubscribe();
      clearTimeout(timer);
    });
  }
}
