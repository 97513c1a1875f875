import { Component, inject, input, model, output } from '@angular/core';
import { FieldComponent } from './field.component';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** In a field: a button that shows what was chosen and opens the drawer or page to choose it. Bound by `[formField]`, its field shows the errors. */
@Component({
  selector: 'button[appChooser]',
  imports: [IconComponent],
  template: `
    <span class="grow" [class.empty]="!text()">{{ text() || placeholder() }}</span>
    @if (!readonly()) {
      <app-icon [name]="icon()" />
    }
  `,
  host: {
    type: 'button',
    '[id]': 'field?.id',
    '[attr.aria-labelledby]': 'field && field.labelId + " " + field.id',
    '[attr.aria-describedby]': 'field?.describedBy()',
    '[disabled]': 'disabled() || readonly()',
    // not on every blur: the drawer that it opens takes the focus too
    '(keydown.tab)': 'touch.emit()',
  },
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      gap: 10px;
      min-inline-size: 0;
      min-block-size: 49px;
      padding-block: 8px;
      outline: none;
      line-height: 1.4;
    }
    :host::after {
      content: '';
      position: absolute;
      inset: 0;
    }
    .empty {
      color: var(--ink-2);
    }
  `,
})
export class ChooserComponent<T> {
  protected readonly field = inject(FieldComponent, { optional: true });

  /** What was chosen; `text` is how it reads. */
  readonly value = model<T>(undefined as T);
  readonly text = input<string | null>();
  readonly placeholder = input('');
  readonly icon = input<IconName>('go');
  readonly readonly = input(false);
  readonly disabled = input(false);
  readonly touch = output();
}
