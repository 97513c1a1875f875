import type { BrowserContext } from '@playwright/test';

/** One thing that was timed, in milliseconds; `reference` is what the same work takes at its best. */
export interface Figure {
  what: string;
  app: number;
  /** What it waited for beside that. */
  network?: number;
  reference?: number;
}

/** One file of this folder: starts from nothing in a fresh browser profile. */
export interface Measure {
  title: string;
  run(browser: BrowserContext): Promise<Figure[]>;
}
