import { inject, Injectable } from '@angular/core';
import { PreloadingStrategy, Route, Router } from '@angular/router';
import { EMPTY, from, lastValueFrom, Observable } from 'rxjs';

/** What nearly every start leads to. */
const FIRST_PAGE = ['side-menu', 'dashboard', 'home-page-new'];

/**
 * Loads the code of the first page while the start waits for other things. That of all other screens follows when the first page is
 * there, one after the other and whenever the app has nothing else to do.
 */
@Injectable({ providedIn: 'root' })
export class GentlePreloading implements PreloadingStrategy {
  private readonly router = inject(Router);
  private last: Promise<unknown> = Promise.resolve();

  preload({ path = '' }: Route, load: () => Observable<unknown>): Observable<unknown> {
    if (this.router.url === '/splash') return FIRST_PAGE.includes(path) ? load() : EMPTY;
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
