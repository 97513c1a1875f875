import { Component, input, model } from '@angular/core';
import { ChoiceControl } from '../forms/choice-control';
import { ErrorLineComponent } from './error-line.component';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** A setting that is on or off, at once. */
@Component({
  selector: 'app-switch-row',
  imports: [ErrorLineComponent, IconComponent],
  template: `
    <label class="line-body">
      @if (icon(); as icon) {
        <app-icon [name]="icon" />
      }
      <span class="grow">
        <b>{{ heading() }}</b>
        @if (text()) {
          <span class="muted">{{ text() }}</span>
        }
      </span>
      <input
        #box
        type="checkbox"
        role="switch"
        [checked]="checked()"
        [disabled]="disabled()"
        [attr.aria-required]="required() || null"
        [attr.aria-invalid]="!!shown.text() || null"
        [attr.aria-describedby]="shown.id"
        (change)="checked.set(box.checked)"
      />
    </label>
    <app-error-line class="below-line" [id]="shown.id" [text]="shown.text()" [announce]="shown.isAnnounced()" />
  `,
  host: { class: 'line ruled' },
  styles: `
    b {
      font-weight: 650;
    }
    .muted {
      display: block;
    }
    app-icon {
      color: var(--accent);
    }
  `,
})
export class SwitchRowComponent extends ChoiceControl {
  readonly heading = input.required<string>();
  readonly text = input<string>();
  readonly icon = input<IconName>();
  readonly checked = model(false);
}
