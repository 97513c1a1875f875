import { booleanAttribute, Component, computed, contentChild, ElementRef, inject, input } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { ShownError } from '../forms/shown-error';
import { isTextControl } from '../forms/text-control';
import { ErrorLineComponent } from './error-line.component';
import { IconComponent } from './icon.component';

let fields = 0;

/**
 * A label, the box with its control (`app-input` or a chooser, units and buttons beside it), and below it help or what is wrong.
 * It shows the errors of the `[formField]` inside it. A small button with `slot="label"` stands at the end of the label.
 */
@Component({
  selector: 'app-field',
  imports: [ErrorLineComponent, IconComponent, TranslatePipe],
  template: `
    <div class="head">
      <label [for]="id" [id]="labelId">
        {{ label() }}
        @if (optional()) {
          <span>{{ 'common_lblOptional' | translate }}</span>
        }
      </label>
      <span class="aside"><ng-content select="[slot=label]" /></span>
    </div>
    <div class="field-box box" [class.error]="shown.text()">
      <ng-content />
      @if (unit()) {
        <span class="unit muted" [id]="unitId">{{ unit() }}</span>
      }
      @if (good() && !shown.text()) {
        <app-icon name="done" />
      }
    </div>
    <div class="below" [id]="shown.id">
      @if (shown.text()) {
        <app-error-line [text]="shown.text()" [announce]="shown.isAnnounced()" />
      } @else if (note()) {
        <p class="note" role="status"><app-icon name="info" [size]="16" />{{ note() }}</p>
      } @else if (help()) {
        <p class="muted">{{ help() }}</p>
      }
    </div>
  `,
  host: { '(focusin)': 'keepInSight()', '(window:resize)': 'keepInSight()' },
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-content: start;
      scroll-margin-block: 12px;
    }
    .head {
      margin-block-end: 6px;
      display: flex;
      align-items: end;
      justify-content: space-between;
    }
    label {
      color: var(--ink-2);
      font-size: var(--text-s);
      font-weight: 600;
      line-height: 1.4;
    }
    .aside {
      --link-size: var(--text-s);

      margin-block: -14px;
      margin-inline-end: -8px;
    }
    .aside:empty {
      display: none;
    }
    label span {
      font-weight: 400;
    }
    .box {
      display: flex;
      align-items: center;
      gap: 10px;
      position: relative;
      min-block-size: 52px;
      padding-inline: 14px;
      border: 1.5px solid var(--edge);
      border-radius: var(--r-field);
      background: var(--paper);
      transition: border-color var(--quick);
    }
    .box:focus-within {
      border-color: var(--ink);
      outline: 1px solid var(--ink);
    }
    .box.error {
      --ink-3: var(--ink-2); /* a placeholder stays readable on the tint */

      border-color: var(--wrong);
      background: var(--wrong-tint);
    }
    .box.error:focus-within {
      outline: 2px solid var(--ink);
      outline-offset: 1px;
    }
    .box app-icon {
      color: var(--good);
    }
    .unit {
      flex: none;
      margin-inline-start: -4px;
    }
    .below > * {
      margin-block-start: 6px;
    }
    .note {
      display: flex;
      gap: 6px;
      color: var(--care);
      font-size: var(--text-s);
      line-height: 1.4;
    }
    .note app-icon {
      margin-block-start: 0.125em;
    }
  `,
})
export class FieldComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly binding = contentChild(FormField);

  readonly id = `field-${++fields}`;
  readonly labelId = `${this.id}-label`;
  protected readonly unitId = `${this.id}-unit`;

  readonly label = input.required<string>();
  readonly optional = input(false, { transform: booleanAttribute });
  readonly unit = input<string>();
  readonly help = input<string>();
  /** Worth a second look, but no reason to refuse the form. */
  readonly note = input<string | null>();
  /** Shown in place of the field's own errors, and also while the field has the focus. */
  readonly error = input<string | null>();
  /** What was entered has been checked, and can stay. */
  readonly good = input(false);

  readonly shown = new ShownError(this.binding, this.error);
  /** The ids of what explains the control, for the control to name. */
  readonly describedBy = computed(() => (this.unit() ? `${this.unitId} ${this.shown.id}` : this.shown.id));

  /** The browser sees to the caret only, and not at all when a phone's keyboard pushes the button bar up. */
  protected keepInSight(): void {
    const focused = document.activeElement;
    if (isTextControl(focused) && this.element.contains(focused)) this.element.scrollIntoView({ block: 'nearest' });
  }
}
