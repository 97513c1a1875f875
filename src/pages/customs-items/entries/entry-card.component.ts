import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';

/** One entry of a list: a heading that opens and closes it, and a bin. Its fields go between the tags while it is open. */
@Component({
  selector: 'app-entry-card',
  imports: [IconButtonComponent, IconComponent, TranslatePipe],
  template: `
    <div class="head">
      <button type="button" class="row grow" [attr.aria-expanded]="open()" (click)="toggled.emit()">
        <app-icon [name]="open() ? 'up' : 'down'" [size]="18" />
        <span class="strong">{{ heading() }}</span>
        @if (!open()) {
          <span class="muted grow">{{ summary() }}</span>
        }
      </button>
      <button
        appIconButton
        icon="trash"
        [label]="'customs_removeEntry' | translate: { entry: heading() }"
        (click)="removed.emit()"
      ></button>
    </div>
    <ng-content />
  `,
  host: { role: 'group', '[attr.aria-label]': 'heading()', '[class.open]': 'open()' },
  styles: `
    :host {
      display: block;
      border-block-end: 1px solid var(--line);
    }
    :host(:not(:first-child)) {
      margin-block-start: calc(-1 * var(--gap));
    }
    :host(.open) {
      padding-block-end: 20px;
    }
    .head {
      display: flex;
      margin-inline-end: -12px;
      padding-block: 4px;
    }
    .muted {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
})
export class EntryCardComponent {
  readonly heading = input.required<string>();
  /** Tells a closed entry from the others. */
  readonly summary = input.required<string>();
  readonly open = input.required<boolean>();
  readonly toggled = output();
  readonly removed = output();
}
