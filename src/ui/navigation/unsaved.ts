import { DestroyRef, Injectable } from '@angular/core';
import { isCalling } from '@app/platform/browser/system-browser';
import { ScreenPath } from './screens';

export interface UnsavedPage {
  /** There is something on it now. */
  hasEntries: () => boolean;
  /** Asks whether that may go. */
  mayGo: () => Promise<boolean>;
  /** The page has closed. */
  gone: () => void;
}

/** The open pages and sheets whose entries stand nowhere else. Whatever closes one of the pages asks here first. */
@Injectable({ providedIn: 'root' })
export class Unsaved {
  private readonly pages = new Map<string, UnsavedPage>();
  private readonly sheets = new Set<Pick<UnsavedPage, 'hasEntries'>>();

  constructor() {
    // Before a browser reloads or closes the app, it asks in its own words.
    addEventListener('beforeunload', (event) => {
      if (!isCalling && this.hasEntries()) event.preventDefault();
    });
  }

  hasEntries(): boolean {
    return [...this.pages.values(), ...this.sheets].some((screen) => screen.hasEntries());
  }

  add(path: ScreenPath, page: UnsavedPage, owner: DestroyRef): void {
    this.pages.set(path, page);
    owner.onDestroy(() => {
      if (this.pages.get(path) === page) this.pages.delete(path);
    });
  }

  addSheet(hasEntries: () => boolean, owner: DestroyRef): void {
    const sheet = { hasEntries };
    this.sheets.add(sheet);
    owner.onDestroy(() => this.sheets.delete(sheet));
  }

  /** Those of the screens, with or without entries so far. */
  among(paths: readonly string[]): UnsavedPage[] {
    return paths.flatMap((path) => this.pages.get(path) ?? []);
  }

  /** Asks from the top page down. False as soon as the user would rather keep something. */
  async mayGo(pages: readonly UnsavedPage[]): Promise<boolean> {
    for (const page of pages.toReversed()) if (page.hasEntries() && !(await page.mayGo())) return false;
    return true;
  }
}
