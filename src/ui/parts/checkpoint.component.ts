/*
 * Lays out one event as time, dot and words. The columns are a subgrid, so their widths come from
 * the parent's grid and line up from one event to the next. The line below the dot is placed
 * against the host and reaches past its lower edge to the next dot: with a line height of 24px it
 * starts at 17px, where the dot ends, and runs 7px into the next event, where that dot begins. The
 * last child draws none.
 */
import { booleanAttribute, Component, input } from '@angular/core';

/** One event of a shipment's way, the latest on top, in an element of the class `way`; more about it goes between the tags. */
@Component({
  selector: 'app-checkpoint',
  template: `
    <span class="muted">
      @if (date()) {
        <b>{{ date() }}</b>
      }
      {{ time() }}
    </span>
    <i></i>
    <div>
      <p class="heading">{{ heading() }}</p>
      @if (text()) {
        <p class="muted">{{ text() }}</p>
      }
      <ng-content />
    </div>
  `,
  host: { '[class.latest]': 'latest()' },
  styles: `
    :host {
      display: grid;
      grid-column: 1 / -1;
      grid-template-columns: subgrid;
      position: relative;
      padding-block-end: 16px;
    }
    span {
      min-inline-size: 3.75rem;
      font-variant-numeric: tabular-nums;
    }
    b {
      display: block;
      color: var(--ink);
      font-weight: 600;
    }
    i {
      z-index: 1;
      inline-size: 10px;
      block-size: 10px;
      margin: calc(0.5lh - 5px) 3px;
      border-radius: 50%;
      background: var(--ink-3);
    }
    i::before {
      content: '';
      position: absolute;
      z-index: -1;
      inset-block: calc(0.5lh + 5px) calc(5px - 0.5lh);
      margin-inline-start: 4px;
      inline-size: 2px;
      background: var(--line);
    }
    :host(:last-child) i::before {
      display: none;
    }
    :host(.latest) i {
      background: var(--accent);
      box-shadow: 0 0 0 4px var(--accent-tint);
    }
    :host(.latest) .heading {
      font-weight: 650;
    }
  `,
})
export class CheckpointComponent {
  /**
   * Without it the time stands alone; the column still keeps its minimum width.
   */
  readonly date = input<string>();
  readonly time = input.required<string>();
  readonly heading = input.required<string>();
  readonly text = input<string>();
  /**
   * Set by the parent; the position in the list isn't checked here.
   */
  readonly latest = input(false, { transform: booleanAttribute });
}
