import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationError, Router } from '@angular/router';
import { MissingCode } from '@app/ui/missing-code';

/** How browsers say it. */
const CODE_IS_MISSING = /dynamically imported module|module script/i;

/** Opens a page anew whose code couldn't be loaded, when the user wants that. The start has its own words for it. */
@Injectable({ providedIn: 'root' })
export class PageLoading {
  private readonly missing = inject(MissingCode);
  private readonly router = inject(Router);

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      const isMissing = event instanceof NavigationError && CODE_IS_MISSING.test(String(event.error));
      if (isMissing && this.router.url !== '/splash') void this.openAgain(event.url);
    });
  }

  /** Ionic still knows in which direction the page was to come in. */
  private async openAgain(url: string): Promise<void> {
    const extras = this.router.currentNavigation()?.extras;
    if (await this.missing.offer()) await this.router.navigateByUrl(url, extras).catch(() => undefined); // asked again
  }
}
