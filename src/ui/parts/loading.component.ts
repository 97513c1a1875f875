/*
 * Draws a turning ring inside an element with the role "status", so that a screen reader can tell
 * that work is under way. The words beside the ring come from `text`; without it a translated
 * phrase with the class `unseen` takes their place, so the status has words either way. It keeps
 * no state and never hides itself: the template that holds it decides when it is there.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Something is on its way: a small spinner in a line, or with `page` in the middle of the screen. */
@Component({
  selector: 'app-loading',
  imports: [TranslatePipe],
  template: `
    <i></i>
    @if (text()) {
      <p class="muted">{{ text() }}</p>
    } @else {
      <span class="unseen">{{ 'ui_loading' | translate }}</span>
    }
  `,
  host: { role: 'status', '[class.page]': 'page()' },
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 10px;
      position: relative;
    }
    :host(.page) {
      display: grid;
      place-content: center;
      justify-items: center;
      gap: 16px;
      min-block-size: 50vh;
      color: var(--accent);
      font-size: var(--text-xxl);
    }
    i {
      inline-size: 1.25em;
      block-size: 1.25em;
      border: 0.15em solid color-mix(in srgb, currentcolor 25%, transparent);
      border-block-start-color: currentcolor;
      border-radius: 50%;
      animation: turn 0.8s linear infinite;
    }
    @keyframes turn {
      to {
        rotate: 1turn;
      }
    }
    @media (prefers-reduced-motion: reduce) {
      i {
        animation-duration: 4s;
      }
    }
  `,
})
export class LoadingComponent {
  readonly page = input(false, { transform: booleanAttribute });
  /**
   * An empty text counts as none, since the template tests it for truth.
   */
  readonly text = input<string>();
}
