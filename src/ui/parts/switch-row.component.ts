import { Component, input, model } from '@angular/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** A setting that is on or off, at once. */
@Component({
  selector: 'app-switch-row',
  imports: [IconComponent],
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
      <input #box type="checkbox" role="switch" [checked]="checked()" [disabled]="disabled()" (change)="checked.set(box.checked)" />
    </label>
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
export class SwitchRowComponent {
  readonly heading = input.required<string>();
  readonly text = input<string>();
  readonly icon = input<IconName>();
  readonly checked = model(false);
  readonly disabled = input(false);
}
