/*
 * Renders one native radio button with its words and ties it to the group around it. The row keeps
 * no state of its own: a tap writes its `value` into the group, and every row then works out anew
 * whether it is the chosen one.
 */
import { Component, computed, inject, input } from '@angular/core';
import { RadioGroupComponent } from './radio-group.component';

/** One of the choices of an `app-radio-group`. */
@Component({
  selector: 'app-radio-row',
  template: `
    <label class="line-body" [class.chosen]="on()">
      <input
        type="radio"
        [name]="group.groupName"
        [checked]="on()"
        [disabled]="disabled() || group.disabled()"
        (change)="group.value.set(value())"
      />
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
  /**
   * Throws if there is no group around the row.
   */
  protected readonly group = inject<RadioGroupComponent<T>>(RadioGroupComponent);

  readonly heading = input.required<string>();
  readonly text = input<string>();
  readonly value = input.required<T>();
  readonly disabled = input(false);

  /**
   * Compares with `===`, so objects match only if they are the same instance, not if they merely
   * have equal contents.
   */
  protected readonly on = computed(() => this.group.value() === this.value());
}
