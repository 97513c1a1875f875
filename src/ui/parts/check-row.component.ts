/*
 * Puts a checkbox inside its own label, so that a tap on the words ticks it too, and writes the
 * box's new state into the model on each change. Whether it is disabled, required or shown with an
 * error comes from the base class. The error line takes the same id that the box names in
 * aria-describedby, which ties the two together for screen readers.
 */
import { Component, input, model } from '@angular/core';
import { ChoiceControl } from '../forms/choice-control';
import { ErrorLineComponent } from './error-line.component';

/** Something to agree to or pick among others. Longer words, with links, go between the tags. */
@Component({
  selector: 'app-check-row',
  imports: [ErrorLineComponent],
  template: `
    <label class="line-body">
      <input
        #box
        type="checkbox"
        [checked]="checked()"
        [disabled]="disabled()"
        [attr.aria-required]="required() || null"
        [attr.aria-invalid]="!!shown.text() || null"
        [attr.aria-describedby]="shown.id"
        (change)="checked.set(box.checked)"
      />
      <span class="grow">
        {{ heading() }}
        @if (text()) {
          <span class="muted">{{ text() }}</span>
        }
        <ng-content />
      </span>
    </label>
    <app-error-line class="below-line" [id]="shown.id" [text]="shown.text()" [announce]="shown.isAnnounced()" />
  `,
  host: { class: 'line' },
  styles: `
    .muted {
      display: block;
    }
  `,
})
export class CheckRowComponent extends ChoiceControl {
  readonly heading = input('');
  readonly text = input<string>();
  /**
   * Both ways: a parent can set it, and the box's change event writes it back.
   */
  readonly checked = model(false);
}
