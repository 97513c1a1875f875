/*
 * Holds the chosen value for the radio rows projected into it and shows their shared error line
 * below. The rows inject this group, read `value` to see whether they are on, and set it when
 * tapped. What concerns errors, `required` and `disabled` comes from `ChoiceControl`.
 */
import { Component, input, model } from '@angular/core';
import { ChoiceControl } from '../forms/choice-control';
import { ErrorLineComponent } from './error-line.component';

/**
 * Shared by all groups, and only ever counts up.
 */
let groups = 0;

/** One choice among the `app-radio-row`s inside it. Its `label` is for screen readers: the question stands above it as a heading. */
@Component({
  selector: 'app-radio-group',
  imports: [ErrorLineComponent],
  template: `
    <div class="rows"><ng-content /></div>
    <app-error-line class="below-line" [id]="shown.id" [text]="shown.text()" [announce]="shown.isAnnounced()" />
  `,
  host: {
    role: 'radiogroup',
    '[attr.aria-label]': 'label()',
    '[attr.aria-required]': 'required() || null',
    '[attr.aria-invalid]': '!!shown.text() || null',
    '[attr.aria-describedby]': 'shown.id',
  },
  styles: `
    :host {
      display: block;
    }
    .rows {
      --gap: 0px;

      display: grid;
      grid-template-columns: minmax(0, 1fr);
    }
    app-error-line {
      margin-block-start: 8px;
      margin-inline: calc(-1 * var(--row-bleed, 0px));
    }
  `,
})
export class RadioGroupComponent<T> extends ChoiceControl {
  /**
   * The browser lets one radio button be on per name, so two groups with the same name would
   * switch each other off. The first group gets "radio-group-1".
   */
  readonly groupName = `radio-group-${++groups}`;

  readonly label = input.required<string>();
  readonly value = model.required<T>();
}
