import { injectAsync, onIdle, ProviderToken } from '@angular/core';

/** Keeps a service out of the first script. It is loaded before it is needed, since the network may be gone by then. */
export function injectSoon<T>(load: () => Promise<ProviderToken<T>>): () => Promise<T> {
  return injectAsync(load, { prefetch: onIdle });
}
