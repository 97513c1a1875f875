import { DestroyRef, inject, Injectable } from '@angular/core';
import { ScreenPath } from './screens';

/** The screens that decide themselves what the phone's back button does. */
@Injectable({ providedIn: 'root' })
export class BackHandlers {
  private readonly handlers = new Map<string, () => unknown>();

  of(path: string): (() => unknown) | undefined {
    return this.handlers.get(path);
  }

  add(path: ScreenPath, handler: () => unknown, owner: DestroyRef): void {
    this.handlers.set(path, handler);
    owner.onDestroy(() => {
      if (this.handlers.get(path) === handler) this.handlers.delete(path);
    });
  }
}

/**
 * For the constructor of a page or drawer: while it is in front, the phone's back button calls `goBack` and does nothing else. Give it
 * what the header's own button calls. It isn't called while an alert or the loading indicator shows.
 */
export function onBack(path: ScreenPath, goBack: () => unknown): void {
  inject(BackHandlers).add(path, goBack, inject(DestroyRef));
}
