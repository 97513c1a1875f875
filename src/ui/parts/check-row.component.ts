import { Component, input, model } from '@angular/core';

/** Something to agree to or pick among others. Longer words, with links, go between the tags. */
@Component({
  selector: 'app-check-row',
  template: `
    <label class="line-body">
      <input #box type="checkbox" [checked]="checked()" [disabled]="disabled()" (change)="checked.set(box.checked)" />
      <span class="grow">
        {{ heading() }}
        @if (text()) {
          <span class="muted">{{ text() }}</span>
        }
        <ng-content />
      </span>
    </label>
  `,
  host: { class: 'line' },
  styles: `
    .muted {
      display: block;
    }
  `,
})
export class CheckRowComponent {
  readonly heading = input('');
  readonly text = input<string>();
  readonly checked = model(false);
  readonly disabled = input(false);
}
