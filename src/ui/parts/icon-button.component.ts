/*
 * Turns a native button into a tap target that holds a symbol with a count placed over it. The
 * host sets `type` to `button`, so that a click inside a form doesn't submit it; the click itself
 * is left to the parent's listener. What is spoken is computed from label and count together.
 */
import { Component, computed, input } from '@angular/core';
import { CountComponent } from './count.component';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** A button that is only a symbol; its label is what screen readers say. The class `solid` makes it the main one. */
@Component({
  selector: 'button[appIconButton]',
  imports: [CountComponent, IconComponent],
  template: `<app-icon [name]="icon()" /><app-count [value]="count()" />`,
  host: { type: 'button', '[attr.aria-label]': 'name()' },
  styles: `
    :host {
      display: grid;
      place-items: center;
      position: relative;
      flex: none;
      inline-size: var(--tap);
      block-size: var(--tap);
      border-radius: var(--r-pill);
      transition: background var(--quick);
    }
    :host(:active) {
      background: color-mix(in srgb, currentcolor 10%, transparent);
    }
    :host(:disabled) {
      opacity: 0.4;
    }
    :host(.solid) {
      border-radius: var(--r-field);
      background: var(--ink);
      color: var(--paper);
    }
    app-count {
      position: absolute;
      inset-block-end: calc(50% - 1px);
      inset-inline-end: 0; /* large text makes it wider, which must not lead it off the screen */
    }
  `,
})
export class IconButtonComponent {
  readonly icon = input.required<IconName>();
  readonly label = input.required<string>();
  readonly count = input(0);

  /**
   * An `aria-label` replaces the button's content for screen readers, so the count has to be part
   * of it: "Messages" with 3 becomes "Messages, 3", with 0 it stays "Messages".
   */
  protected readonly name = computed(() => (this.count() > 0 ? `${this.label()}, ${this.count()}` : this.label()));
}
