import { inject, ProviderToken } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { delay, filter, firstValueFrom } from 'rxjs';
import { injectLater } from '@app/core/inject-later';

/**
 * Keeps a service out of the first page's way. It is loaded right after that page, since the network may be gone when it is needed. To a new
 * user the first page is that of the terms, which only what is shown above a page comes right after.
 */
export function injectSoon<T>(load: () => Promise<ProviderToken<T>>, { alsoAfterTerms = false } = {}): () => Promise<T> {
  const before = alsoAfterTerms ? ['/splash'] : ['/splash', '/terms-and-condition'];
  const pages = inject(Router).events.pipe(filter((event) => event instanceof NavigationEnd && !before.includes(event.urlAfterRedirects)));
  firstValueFrom(pages.pipe(delay(0)))
    .then(load)
    .catch(() => undefined); // whoever needs the service tries again
  return injectLater(load);
}
