import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

/** Where the user is in a flow of numbered steps, counted from 1. */
@Component({
  selector: 'app-step-indicator',
  imports: [TranslatePipe],
  template: `
    <div role="img" [attr.aria-label]="'ui_stepOf' | translate: { step: step(), steps: of() }">
      @for (each of steps(); track each) {
        @if (!$first) {
          <u [class.done]="each <= step()"></u>
        }
        @if (each === step()) {
          <b>{{ each }}</b>
        } @else {
          <i [class.done]="each < step()"></i>
        }
      }
    </div>
  `,
  styles: `
    div {
      display: flex;
      align-items: center;
      gap: 8px;
      padding: 0 15% 4px;
    }
    i {
      inline-size: 10px;
      block-size: 10px;
      border-radius: 50%;
      background: var(--edge);
    }
    u {
      flex: 1;
      block-size: 2px;
      background: var(--line);
    }
    b {
      display: grid;
      place-items: center;
      inline-size: 2em;
      block-size: 2em;
      border-radius: 50%;
      color: var(--paper);
      font-size: var(--text-s);
    }
    b,
    .done {
      background: var(--ink);
    }
  `,
})
export class StepIndicatorComponent {
  readonly step = input.required<number>();
  readonly of = input(3);

  protected readonly steps = computed(() => Array.from({ length: this.of() }, (_, index) => index + 1));
}
