import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, NavigationStart, Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { MissingCode } from '@app/ui/missing-code';

/** How browsers say it. */
const CODE_IS_MISSING = /dynamically imported module|module script/i;

const ENDS = [NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped];

/** Shows that a page is on its way, and opens it anew when its code couldn't be loaded and the user wants that. The start has its own words for it. */
@Injectable({ providedIn: 'root' })
export class PageLoading {
  private readonly missing = inject(MissingCode);
  private readonly router = inject(Router);

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (this.router.url === '/splash') return;
      const isMissing = event instanceof NavigationError && CODE_IS_MISSING.test(String(event.error));
      if (isMissing) void this.openAgain(event.url);
      if (event instanceof NavigationStart) void this.watch(event.url);
    });
  }

  private async watch(url: string): Promise<void> {
    const end = this.router.events.pipe(filter((event) => ENDS.some((End) => event instanceof End)));
    const isThere = await this.missing.arrival(firstValueFrom(end, { defaultValue: true })).catch(() => false);
    if (isThere) return;
    const opened = this.openAgain(url);
    this.router.currentNavigation()?.abort();
    await opened;
  }

  /** Ionic still knows in which direction the page was to come in. */
  private async openAgain(url: string): Promise<void> {
    const extras = this.router.currentNavigation()?.extras;
    if (await this.missing.offer()) await this.router.navigateByUrl(url, extras).catch(() => undefined); // asked again
  }
}
