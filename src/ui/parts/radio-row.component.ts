import { Component, computed, input, model } from '@angular/core';

/** One of several choices; rows with the same `name` belong together. */
@Component({
  selector: 'app-radio-row',
  template: `
    <label class="line-body" [class.chosen]="on()">
      <input type="radio" [name]="name()" [checked]="on()" [disabled]="disabled()" (change)="chosen.set(value())" />
      <span class="grow">
        {{ heading() }}
        @if (text()) {
          <span class="muted">{{ text() }}</span>
        }
      </span>
      <ng-content />
    </label>
  `,
  host: { class: 'line' },
  styles: `
    .muted {
      display: block;
    }
  `,
})
export class RadioRowComponent<T> {
  readonly name = input.required<string>();
  readonly heading = input.required<string>();
  readonly text = input<string>();
  readonly value = input.required<T>();
  readonly chosen = model.required<T | undefined>();
  readonly disabled = input(false);

  protected readonly on = computed(() => this.chosen() === this.value());
}
