import { Component, computed, input } from '@angular/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';
import { Tone } from '@app/core/tone';

/** Told by more than colour: the way has ended well, or has been broken off. */
const SIGNS: Partial<Record<Tone, IconName>> = { good: 'check', wrong: 'close' };

/** Where something stands on its way: steps before `now` are done, and all are when `now` lies behind the last. `tone` is that of `now`. */
@Component({
  selector: 'app-stepper',
  imports: [IconComponent],
  template: `
    @for (step of steps(); track $index) {
      <span
        role="listitem"
        [class.done]="$index <= now()"
        [class.now]="$index === now()"
        [attr.aria-current]="$index === now() ? 'step' : null"
      >
        @if ($index === now() && sign(); as sign) {
          <app-icon [name]="sign" [size]="14" />
        }
        {{ step }}
      </span>
    }
  `,
  host: { role: 'list', '[class]': 'tone()' },
  styles: `
    :host {
      container-type: inline-size;
      display: flex;
      flex-wrap: wrap;
      margin: 18px 0 6px;
    }
    span {
      display: grid;
      flex: 1;
      grid-template-columns: minmax(0, 1fr); /* a long word stands out evenly instead of breaking */
      justify-items: center;
      align-content: start;
      gap: 8px;
      position: relative;
      min-inline-size: 0;
      padding-inline: 4px;
      color: var(--ink-2);
      font-size: var(--text-xs);
      font-weight: 600;
      line-height: 1.4;
      text-align: center;
    }
    span::before {
      content: '';
      z-index: 1;
      box-sizing: border-box;
      inline-size: 1.25rem;
      block-size: 1.25rem;
      border: 3px solid var(--line);
      border-radius: 50%;
      background: var(--paper);
    }
    span + span::after {
      content: '';
      position: absolute;
      inset-block-start: calc(0.625rem - 1.5px);
      inset-inline: -50% 50%;
      block-size: 3px;
      background: var(--line);
    }
    .done {
      color: var(--ink);
    }
    .done::before {
      border-color: var(--accent);
      background: var(--accent);
    }
    .done + .done::after {
      background: var(--accent);
    }
    .now::before {
      box-shadow: 0 0 0 5px var(--now-tint, var(--accent-tint));
    }
    :host(:not(.info)) .now::before {
      border-color: var(--now);
      background: var(--now);
    }
    app-icon {
      position: absolute;
      inset-block-start: 0.1875rem;
      z-index: 2;
      color: var(--paper);
    }
    /* one below the other where the text is too large for four in a row */
    @container (width < 15.5rem) {
      span {
        flex-basis: 100%;
        grid-template-columns: auto minmax(0, 1fr);
        justify-items: start;
        gap: 12px;
        padding-block: 6px;
        text-align: start;
      }
      span + span::after {
        inset-block: -50% 50%;
        inset-inline-start: calc(0.625rem + 2.5px);
        inline-size: 3px;
        block-size: auto;
      }
      app-icon {
        inset-block-start: calc(0.1875rem + 6px);
        inset-inline-start: calc(0.1875rem + 4px);
      }
    }
    :host(.good) {
      --now: var(--good);
      --now-tint: var(--good-tint);
    }
    :host(.care) {
      --now: var(--care);
      --now-tint: var(--care-tint);
    }
    :host(.wrong) {
      --now: var(--wrong);
      --now-tint: var(--wrong-tint);
    }
  `,
})
export class StepperComponent {
  readonly steps = input.required<readonly string[]>();
  readonly now = input.required<number>();
  readonly tone = input<Tone>('info');

  protected readonly sign = computed(() => SIGNS[this.tone()]);
}
