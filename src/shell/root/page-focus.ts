import { afterEveryRender, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Title } from '@angular/platform-browser';
import { delay, fromEvent, merge } from 'rxjs';
import { HEADING_CHANGED } from '@app/ui/parts/name-screen';

const OVERLAYS = 'ion-modal, ion-alert, ion-loading';
/** Not text fields: the phone's keyboard would come up unasked. */
const CONTROLS = 'button:enabled, a[href], input:is([type=radio], [type=checkbox]):enabled';

/**
 * Tells keyboard and screen reader where the user is. A page that opens names the document and takes the focus to its heading;
 * a page that the user comes back to gives it to what had it. When the control with the focus goes, like a button in whose place
 * stands now what was chosen, the next one around it takes over. Drawers and alerts get their focus from Ionic.
 */
@Injectable({ providedIn: 'root' })
export class PageFocus {
  private readonly title = inject(Title);
  private readonly appName = this.title.getTitle();
  private readonly lastFocused = new WeakMap<Element, HTMLElement>();
  private page?: HTMLElement;
  /** The page hasn't had the focus yet: something covers it, or its heading is still to come. */
  private awaitsFocus = false;
  /** What had the focus last in a page, and all that it stood in there. */
  private trail: readonly HTMLElement[] = [];

  constructor() {
    const on = (name: string) => fromEvent(document, name, { capture: true }).pipe(takeUntilDestroyed());
    on('ionViewWillLeave').subscribe(({ target }) => this.leave(target as HTMLElement));
    on('ionViewDidEnter').subscribe(({ target }) => this.enter(target as HTMLElement));
    on('focusin').subscribe(({ target }) => this.note(target as HTMLElement));
    on('pointerdown').subscribe(() => (this.trail = [])); // a tap beside everything lets go of the focus
    afterEveryRender(() => this.keep());
    on('ionDidClose')
      .pipe(delay(0))
      .subscribe(() => this.leaveMenu());
    // The delay lets Ionic take the overlay away and give the focus back.
    merge(...['ionViewDidEnter', HEADING_CHANGED, 'ionModalDidDismiss', 'ionAlertDidDismiss', 'ionLoadingDidDismiss'].map(on))
      .pipe(delay(0))
      .subscribe(() => this.settle());
  }

  private leave(page: HTMLElement): void {
    const focused = document.activeElement;
    // not a text field: the phone's keyboard would come up unasked
    if (focused instanceof HTMLElement && page.contains(focused) && focused.matches('button, a')) this.lastFocused.set(page, focused);
    else this.lastFocused.delete(page);
  }

  private enter(page: HTMLElement): void {
    if (page.closest(OVERLAYS)) return;
    this.page = page;
    this.awaitsFocus = true;
  }

  /** The side menu gives the focus back to its button, unless what it has opened has taken it. */
  private leaveMenu(): void {
    if (isShown(document.activeElement) || isCovered()) return;
    [...document.querySelectorAll<HTMLElement>('app-page-header > [icon=menu]')].find(isShown)?.focus();
  }

  private settle(): void {
    const { page } = this;
    if (!page) return;
    // the tabs share one header, and the one that is left may still show a heading of its own
    const headings = [...(page.closest('ion-tabs') ?? page).querySelectorAll('h1')];
    const heading = headings.find((one) => one.closest('.ion-page')?.contains(page) && isShown(one));
    this.title.setTitle(heading ? `${heading.innerText.replace(/\s+/g, ' ').trim()} · ${this.appName}` : this.appName);

    if (!this.awaitsFocus || !heading || isCovered()) return this.keep();
    this.focus(page, heading);
    this.awaitsFocus = false;
  }

  private note(focused: HTMLElement): void {
    const page = focused.closest<HTMLElement>('.ion-page');
    if (!page || focused.closest(OVERLAYS)) return;
    this.trail = [];
    for (let at: HTMLElement | null = focused; at && at !== page; at = at.parentElement) this.trail = [...this.trail, at];
  }

  /** Keeps the focus where the user is when the control that had it has gone, or when Ionic's menu has taken it along as it went. */
  private keep(): void {
    const [control, ...around] = this.trail;
    if (!control || document.activeElement !== document.body || isCovered()) return;
    const next = control.isConnected
      ? control.matches(`h1, ${CONTROLS}`) && control
      : around
          .filter(isShown)
          .flatMap((place) => [...place.querySelectorAll<HTMLElement>(CONTROLS)])
          .find(isShown);
    if (next && isShown(next)) next.focus({ preventScroll: true });
  }

  private focus(page: HTMLElement, heading: HTMLElement): void {
    const focused = document.activeElement;
    const isInUse = isShown(focused) && (page.contains(focused) || focused.matches('ion-tab-button'));
    if (isInUse) return;
    const former = this.lastFocused.get(page);
    heading.tabIndex = -1;
    (isShown(former) ? former : heading).focus({ preventScroll: true });
  }
}

function isCovered(): boolean {
  return !!document.querySelector(`:is(${OVERLAYS}):not(.overlay-hidden)`);
}

function isShown(element: Element | null | undefined): element is HTMLElement {
  return element instanceof HTMLElement && !!element.offsetParent;
}
