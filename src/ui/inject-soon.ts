import { inject, ProviderToken } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { delay, filter, firstValueFrom } from 'rxjs';
import { injectLater } from '@app/core/inject-later';

/** Keeps a service out of the first page's way. It is loaded right after that page, since the network may be gone when it is needed. */
export function injectSoon<T>(load: () => Promise<ProviderToken<T>>): () => Promise<T> {
  const pages = inject(Router).events.pipe(filter((event) => event instanceof NavigationEnd && event.urlAfterRedirects !== '/splash'));
  firstValueFrom(pages.pipe(delay(0)))
    .then(load)
    .catch(() => undefined); // whoever needs the service tries again
  return injectLater(load);
}
