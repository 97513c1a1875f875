import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Cards in outline, while a list is on its way. */
@Component({
  selector: 'app-skeleton',
  imports: [TranslatePipe],
  template: `
    <span class="unseen">{{ 'ui_loading' | translate }}</span>
    @for (card of cards(); track card) {
      <div><i></i><i></i></div>
    }
  `,
  host: { role: 'status' },
  styles: `
    :host {
      display: grid;
      gap: 12px;
      position: relative;
    }
    div {
      display: grid;
      gap: 10px;
      padding: 18px 16px;
      border-radius: var(--r-card);
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }
    i {
      inline-size: 45%;
      block-size: 14px;
      border-radius: 7px;
      background: var(--line);
      animation: breathe 1.2s ease-in-out infinite alternate;
    }
    i + i {
      inline-size: 70%;
      block-size: 10px;
    }
    @keyframes breathe {
      to {
        opacity: 0.45;
      }
    }
    @media (prefers-reduced-motion: reduce) {
      i {
        animation: none;
      }
    }
  `,
})
export class SkeletonComponent {
  readonly rows = input(4);

  protected readonly cards = computed(() => Array.from({ length: this.rows() }, (_, index) => index));
}
