import { inject, Injectable } from '@angular/core';
import { PreloadingStrategy, Route, Router } from '@angular/router';
import { EMPTY, from, lastValueFrom, Observable } from 'rxjs';

/** Loads the code of all screens one after the other, whenever the app has nothing else to do, once the first page is there. */
@Injectable({ providedIn: 'root' })
export class GentlePreloading implements PreloadingStrategy {
  private readonly router = inject(Router);
  private last: Promise<unknown> = Promise.resolve();

  preload(_: Route, load: () => Observable<unknown>): Observable<unknown> {
    if (this.router.url === '/splash') return EMPTY;
    this.last = this.last
      .then(idle)
      .then(() => lastValueFrom(load(), { defaultValue: undefined }))
      .catch(() => undefined); // whoever opens the screen tries again
    return from(this.last);
  }
}

/** Not every phone tells when it is idle. */
function idle(): Promise<unknown> {
  return new Promise((resolve) => ('requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 100)));
}
