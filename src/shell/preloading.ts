import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PreloadingStrategy, Route, Router } from '@angular/router';
import { EMPTY, from, fromEvent, lastValueFrom, Observable, switchMap } from 'rxjs';
import { SecurityService } from '@app/services/session/security.service';

const FIRST_PAGE = ['side-menu', 'dashboard', 'home-page-new'];
const FIRST_PAGE_OF_NEW_USERS = 'terms-and-condition';

/** Whoever has pressed no key for so long has stopped typing. */
const PAUSE = 1000;

/**
 * Loads the code of the first page while the start waits for other things. That of all other screens follows when the first page is
 * there, one after the other and whenever the app has nothing else to do and nobody types.
 */
@Injectable({ providedIn: 'root' })
export class GentlePreloading implements PreloadingStrategy {
  private readonly router = inject(Router);
  private readonly security = inject(SecurityService);
  private last: Promise<unknown> = Promise.resolve();
  private lastKey = -Infinity;

  constructor() {
    fromEvent(document, 'keydown', { capture: true })
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.lastKey = performance.now()));
  }

  preload({ path = '' }: Route, load: () => Observable<unknown>): Observable<unknown> {
    if (path === 'beside') return EMPTY; // has the same pages again
    if (this.isStarting()) return this.preloadFirstPage(path, load);
    if (FIRST_PAGE.includes(path)) return from(this.quiet()).pipe(switchMap(load)); // a new user still reads the terms
    this.last = this.last
      .then(() => this.quiet())
      .then(() => lastValueFrom(load(), { defaultValue: undefined }))
      .catch(() => undefined); // whoever opens the screen tries again
    return from(this.last);
  }

  /** Asked for each route, so it doesn't write the address out. */
  private isStarting(): boolean {
    return this.router.routerState.snapshot.root.firstChild?.routeConfig?.path === 'splash';
  }

  /** The app is idle between two keys as well, but a screen's code takes longer than that. */
  private async quiet(): Promise<void> {
    await idle();
    while (performance.now() - this.lastKey < PAUSE) await new Promise((resolve) => setTimeout(resolve, PAUSE));
  }

  private preloadFirstPage(path: string, load: () => Observable<unknown>): Observable<unknown> {
    const isForNewUsers = path === FIRST_PAGE_OF_NEW_USERS;
    if (!isForNewUsers && !FIRST_PAGE.includes(path)) return EMPTY;
    return from(this.security.isAgreedTerms()).pipe(switchMap((hasAgreed) => (hasAgreed === isForNewUsers ? EMPTY : load())));
  }
}

/** Not every phone tells when it is idle. */
function idle(): Promise<unknown> {
  return new Promise((resolve) => ('requestIdleCallback' in window ? requestIdleCallback(resolve) : setTimeout(resolve, 100)));
}
