import { booleanAttribute, Component, computed, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from './icon.component';
import { isPressed } from './pressed';

let fields = 0;

/**
 * A label, the box with its control (`app-input` or a chooser, units and buttons beside it), and below it help or what is wrong.
 * A small button with `slot="label"` stands at the end of the label.
 */
@Component({
  selector: 'app-field',
  imports: [IconComponent, TranslatePipe],
  template: `
    <div class="head">
      <label [for]="id" [id]="labelId">
        {{ label() }}
        @if (optional()) {
          <span>{{ 'ui_optional' | translate }}</span>
        }
      </label>
      <span class="aside"><ng-content select="[slot=label]" /></span>
    </div>
    <div class="box" [class.error]="shownError()">
      <ng-content />
      @if (good()) {
        <app-icon name="done" />
      }
    </div>
    @if (shownError()) {
      <p class="say" role="alert" [id]="noteId"><app-icon name="warn" [size]="16" />{{ shownError() }}</p>
    } @else if (help()) {
      <p class="muted" [id]="noteId">{{ help() }}</p>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 6px;
    }
    .head {
      display: flex;
      align-items: center;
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
      border: 1.5px solid var(--line);
      border-radius: var(--r-field);
      background: var(--paper);
      transition: border-color var(--quick);
    }
    .box:focus-within {
      border-color: var(--ink);
    }
    .box.error {
      border-color: var(--wrong);
      background: var(--wrong-tint);
    }
    .box:has(:disabled) {
      background: transparent;
      color: var(--ink-3);
    }
    .box app-icon {
      color: var(--good);
    }
    .say {
      display: flex;
      align-items: center;
      gap: 6px;
      color: var(--wrong);
      font-size: var(--text-s);
    }
  `,
})
export class FieldComponent {
  readonly id = `field-${++fields}`;
  readonly labelId = `${this.id}-label`;
  readonly noteId = `${this.id}-note`;

  readonly label = input.required<string>();
  readonly optional = input(false, { transform: booleanAttribute });
  readonly help = input<string>();
  readonly error = input<string | null>();
  /** What was entered has been checked, and can stay. */
  readonly good = input(false);

  /** Changes only when nothing is pressed: leaving a field must not move the button away that the mouse goes down on. */
  protected readonly shownError = linkedSignal<[error: string | null | undefined, isPressed: boolean], string | null | undefined>({
    source: () => [this.error(), isPressed()],
    computation: ([error, pressed], before) => (pressed && before ? before.value : error),
  });

  /** The line that explains the control, for the control to name. */
  readonly note = computed(() => (this.shownError() || this.help() ? this.noteId : null));
}
