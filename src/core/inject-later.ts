import { inject, Injector, ProviderToken } from '@angular/core';

/**
 * A service whose code is loaded when it is first asked for. After a failed load the next call tries again: Angular's `injectAsync`
 * would give the same failure until the app is restarted.
 */
export function injectLater<T>(load: () => Promise<ProviderToken<T>>): () => Promise<T> {
  const injector = inject(Injector);
  let loading: Promise<ProviderToken<T>> | undefined;
  return async () => {
    loading ??= load().catch((error: unknown) => {
      loading = undefined;
      throw error;
    });
    return injector.get(await loading);
  };
}
