/*
 * Shows a number in a small bubble and hides the host at zero or below; the rule for the hidden
 * attribute is needed because the host's own display value would otherwise override it.
 */
import { Component, computed, input } from '@angular/core';
import { MAX_BUBBLECOUNT, MAX_BUBBLECOUNT_DISP } from '@app/core/constants/screens';

/** How many wait, in a bubble; nothing when none do. */
@Component({
  selector: 'app-count',
  template: `{{ text() }}`,
  host: { dir: 'ltr', '[hidden]': 'value() <= 0' },
  styles: `
    :host {
      display: inline-grid;
      place-items: center;
      min-inline-size: 1.125rem;
      block-size: 1.125rem;
      padding-inline: 5px;
      border-radius: var(--r-pill);
      background: var(--accent);
      color: var(--on-accent);
      font-size: 0.6875rem;
      font-weight: 700;
      line-height: 1;
    }
    :host([hidden]) {
      display: none;
    }
  `,
})
export class CountComponent {
  readonly value = input.required<number>();

  /**
   * The limit itself still reads as a number; only a value above it turns into the fixed text.
   */
  protected readonly text = computed(() => (this.value() > MAX_BUBBLECOUNT ? MAX_BUBBLECOUNT_DISP : this.value()));
}
