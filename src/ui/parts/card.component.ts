/*
 * Draws a rounded, shadowed box around the projected content; its inputs only switch host classes,
 * and the styles pass spacing on to the rows inside through custom properties.
 */
import { booleanAttribute, Component, input } from '@angular/core';

/** Paper that holds what belongs together; with `rows` it holds list, choice and switch rows, edge to edge. */
@Component({
  selector: 'app-card',
  template: `<ng-content />`,
  host: { '[class.rows]': 'rows()', '[class.selected]': 'selected()' },
  styles: `
    :host {
      --row-inset: 16px;

      display: block;
      position: relative;
      padding: 16px;
      border-radius: var(--r-card);
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }
    :host(.stack) {
      display: grid;
    }
    :host(.rows) {
      --gap: 0px;
      --row-ends: 4px;
      --row-corner: var(--r-card);

      display: grid;
      grid-template-columns: minmax(0, 1fr);
      padding: 0;
    }
    :host(.selected)::after {
      content: '';
      position: absolute;
      inset: 0;
      border: 2px solid var(--ink);
      border-radius: inherit;
      pointer-events: none;
    }
  `,
})
export class CardComponent {
  /**
   * The transform makes a bare attribute count as true. The card's padding then drops to 0, so the
   * rows have to bring their own inset.
   */
  readonly rows = input(false, { transform: booleanAttribute });
  /**
   * The ring is laid over the card, so its 2px move nothing, and it lets taps through to the
   * content.
   */
  readonly selected = input(false);
}
