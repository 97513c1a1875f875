/*
 * Shows the projected words in a tinted pill whose host class is the tone itself; the dot before
 * them takes the current text colour, so it follows the tone without rules of its own.
 */
import { Component, input } from '@angular/core';
import { Tone } from '@app/core/tone';

/** How something stands, in colour and words. */
@Component({
  selector: 'app-chip',
  template: `<ng-content />`,
  host: { '[class]': 'tone()' },
  styles: `
    :host {
      display: inline-flex;
      flex: none;
      align-items: center;
      gap: 6px;
      max-inline-size: 100%;
      padding: 4px 10px;
      border-radius: var(--r-pill);
      background: var(--info-tint);
      font-size: 0.8125rem;
      font-weight: 650;
      line-height: 1.4;
    }
    :host::before {
      content: '';
      flex: none;
      inline-size: 7px;
      block-size: 7px;
      border-radius: 50%;
      background: currentcolor;
    }
    :host(.good) {
      background: var(--good-tint);
      color: var(--good);
    }
    :host(.care) {
      background: var(--care-tint);
      color: var(--care);
    }
    :host(.wrong) {
      background: var(--wrong-tint);
      color: var(--wrong);
    }
  `,
})
export class ChipComponent {
  /**
   * The default has no rule of its own: it keeps the base tint and inherits its text colour, as
   * would any tone without a rule here.
   */
  readonly tone = input<Tone>('info');
}
