import { DestroyRef, inject, Injector, Signal } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom } from 'rxjs';

/** Waits until what a form is looking up has been answered, or until its screen is gone. */
export function injectLookUpsEnded(): (isLoading: Signal<boolean>) => Promise<void> {
  const injector = inject(Injector);
  const owner = inject(DestroyRef);
  return async (isLoading) => {
    if (owner.destroyed || !isLoading()) return;
    await firstValueFrom(toObservable(isLoading, { injector }).pipe(filter((loading) => !loading)), { defaultValue: false });
  };
}
