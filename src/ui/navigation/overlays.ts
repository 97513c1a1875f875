import { inject, Injectable, Type } from '@angular/core';
import { Router } from '@angular/router';
import type { ModalOptions } from '@ionic/angular';
import { injectSoon } from '../inject-soon';
import { BackHandlers } from './on-back';
import { MissingCode } from '../missing-code';
import { Inputs, Result, ScreenPath } from './screens';

type Kind = 'drawer' | 'page' | 'popover';
type Arguments<P extends ScreenPath> = undefined extends Inputs<P> ? [inputs?: Inputs<P>] : [inputs: Inputs<P>];

const LOOK: Record<Kind, Partial<ModalOptions>> = {
  // No swipe and no tap beside it closes a drawer: people have typed in it.
  drawer: { cssClass: 'app-drawer', breakpoints: [1], initialBreakpoint: 1, expandToScroll: false, handle: false },
  page: { cssClass: 'app-page' },
  popover: { cssClass: 'app-popover' },
};

interface Opened {
  path: ScreenPath;
  kind: Kind;
  modal?: HTMLIonModalElement;
  /** It covers the page by now, so that nobody taps the button below once more. */
  shown?: true;
}

/**
 * Opens screens above the page by their path. Each call ends when the screen has closed, with what it was closed with,
 * or with nothing when the user went away without a choice.
 */
@Injectable({ providedIn: 'root' })
export class Overlays {
  private readonly backHandlers = inject(BackHandlers);
  private readonly missing = inject(MissingCode);
  private readonly modals = injectSoon(() => import('./modals').then((m) => m.Modals), { alsoAfterTerms: true });
  private readonly router = inject(Router);
  private open: readonly Opened[] = [];

  constructor() {
    for (const kind of ['Modal', 'Alert', 'Loading']) document.addEventListener(`ion${kind}DidDismiss`, () => setTimeout(freePage));
  }

  /** A sheet from the bottom, as high as what it holds. */
  drawer<P extends ScreenPath>(path: P, ...[inputs]: Arguments<P>): Promise<Result<P> | undefined> {
    return this.show(path, 'drawer', inputs);
  }

  /** A whole page above the others. */
  page<P extends ScreenPath>(path: P, ...[inputs]: Arguments<P>): Promise<Result<P> | undefined> {
    return this.show(path, 'page', inputs);
  }

  /** A small card in the middle, which only its own buttons close. */
  popover<P extends ScreenPath>(path: P, ...[inputs]: Arguments<P>): Promise<Result<P> | undefined> {
    return this.show(path, 'popover', inputs);
  }

  /** Closes the screen of that path, if it is open, and hands its opener the result. */
  async close<P extends ScreenPath>(path: P, result?: Result<P>): Promise<void> {
    const entry = this.open.findLast((candidate) => candidate.path === path);
    if (entry) await this.end(entry, result);
  }

  async closeAll(): Promise<void> {
    for (const entry of this.open.toReversed()) await this.end(entry);
  }

  /** The same as the user would do it: a screen that asks before it closes does so. False when one stays. */
  async leaveAll(): Promise<boolean> {
    for (const entry of this.open.toReversed()) {
      const goBack = this.backHandlers.of(entry.path);
      await (goBack ? goBack() : this.end(entry));
      if (entry.modal?.isConnected) return false;
    }
    return true;
  }

  /** The screen on top and how it is shown. */
  top(): { path: ScreenPath; kind: Kind } | undefined {
    return this.open.at(-1);
  }

  isOpen(path: ScreenPath): boolean {
    return this.open.some((entry) => entry.path === path);
  }

  private async show<P extends ScreenPath>(path: P, kind: Kind, inputs: unknown): Promise<Result<P> | undefined> {
    const isTappedTwice = this.open.some((entry) => entry.path === path && !entry.shown);
    if (isTappedTwice) return undefined;
    const entry: Opened = { path, kind };
    this.open = [...this.open, entry];
    try {
      const modal = await this.create(path, kind, inputs);
      if (!this.open.includes(entry)) {
        modal.remove();
        return undefined;
      }
      entry.modal = modal;
      const closed = modal.onDidDismiss<Result<P>>(); // it can close before `present` has ended
      await modal.present();
      entry.shown = true;
      return (await closed).data;
    } finally {
      this.forget(entry);
    }
  }

  private async end(entry: Opened, result?: unknown): Promise<void> {
    if (entry.modal) await entry.modal.dismiss(result);
    else this.forget(entry); // still on its way: it doesn't come any more
  }

  private forget(entry: Opened): void {
    this.open = this.open.filter((other) => other !== entry);
  }

  private async create(path: ScreenPath, kind: Kind, inputs: unknown): Promise<HTMLIonModalElement> {
    const [modals, component] = await this.missing.load(() => Promise.all([this.modals(), this.load(path)]));
    return modals.create({
      ...LOOK[kind],
      component,
      componentProps: inputs as ModalOptions['componentProps'],
      backdropDismiss: false,
    });
  }

  private async load(path: ScreenPath): Promise<Type<unknown>> {
    const route = this.router.config.find((candidate) => candidate.path === path);
    if (!route?.loadComponent) throw new Error(`No screen at "${path}"`);
    return (await route.loadComponent()) as Type<unknown>;
  }
}

/** Ionic keeps the page below out of reach of scrolling and screen readers until the last layer closes, and for ever when two close at once. */
function freePage(): void {
  if (document.querySelector('ion-modal, ion-alert, ion-loading')) return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
  document.body.classList.remove('backdrop-no-scroll');
}
