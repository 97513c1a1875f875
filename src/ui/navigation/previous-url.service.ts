import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';

/** Remembers the address of the page before the current one, for pages that behave differently by where the user came from. */
@Injectable({ providedIn: 'root' })
export class PreviousUrlService {
  private readonly router = inject(Router);
  private current: { url: string; index?: number } = { url: this.router.url };
  private previous?: { url: string; index?: number };

  constructor() {
    this.router.events.subscribe((event) => {
      if (!(event instanceof NavigationEnd)) return;
      // The first navigation only opens the first pair: nothing is known of the page before it.
      this.previous = this.current.index === undefined ? undefined : this.current;
      this.current = { url: event.urlAfterRedirects, index: event.id };
    });
  }

  getPreviousUrl(): string | undefined {
    return this.previous?.url;
  }

  getCurrentUrl(): string {
    return this.current.url;
  }

  getStartIndex(): number | undefined {
    return this.previous?.index;
  }

  getCurrentIndex(): number | undefined {
    return this.current.index;
  }
}
