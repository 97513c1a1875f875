import { Component, ElementRef, inject, input } from '@angular/core';
import { LoadingComponent } from './loading.component';

/** A button with words. While it is `busy` it turns a spinner and takes no tap, but keeps the focus. */
@Component({
  selector: 'button[appButton]',
  imports: [LoadingComponent],
  template: `
    @if (busy()) {
      <app-loading />
    }
    <ng-content />
  `,
  host: {
    type: 'button',
    '[class]': 'look()',
    '[attr.aria-busy]': 'busy() || null',
    '[attr.aria-disabled]': 'busy() || unavailable() || null',
    '[class.unavailable]': 'unavailable()',
  },
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      justify-content: center;
      gap: 10px;
      font-weight: 650;
      line-height: 1.25;
      text-align: center;
      text-decoration: none;
      transition:
        background var(--quick),
        opacity var(--quick);
    }
    :host(.primary),
    :host(.quiet),
    :host(.danger) {
      min-block-size: 52px;
      padding: 8px 16px;
      border: 1.5px solid transparent;
      border-radius: var(--r-field);
    }
    :host(.primary) {
      background: var(--accent);
      color: var(--on-accent);
    }
    :host(.primary:active) {
      background: var(--accent-press);
    }
    :host(.quiet) {
      border-color: var(--edge);
      color: var(--accent);
    }
    :host(.danger) {
      border-color: var(--wrong);
      background: var(--wrong-tint);
      color: var(--wrong);
    }
    :host(.quiet:active),
    :host(.danger:active) {
      background: var(--line);
    }
    :host(.link) {
      position: relative;
      color: var(--link, var(--accent));
      font-size: var(--link-size, var(--text-m));
      font-weight: 600;
    }
    :host(.link)::after {
      content: '';
      position: absolute;
      inset: -12px -8px;
    }
    :host(:disabled),
    :host(.unavailable) {
      opacity: 0.45;
    }
  `,
})
export class ButtonComponent {
  readonly look = input<'primary' | 'quiet' | 'danger' | 'link'>('primary');
  readonly busy = input(false);
  /** It looks switched off but still takes a tap, so that the screen can say why. */
  readonly unavailable = input(false);

  constructor() {
    // caught on the way down, before any listener of the screen
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener(
      'click',
      (tap) => {
        if (!this.busy()) return;
        tap.preventDefault();
        tap.stopImmediatePropagation();
      },
      { capture: true },
    );
  }
}
