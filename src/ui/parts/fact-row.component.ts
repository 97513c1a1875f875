/*
 * Lays out one labelled value as a wrapping flex row, with the icon and the button present only
 * while their inputs are non-empty. It keeps no state of its own: a click goes out through `edit`,
 * and the parent decides what follows.
 */
import { Component, input, output } from '@angular/core';
import { ButtonComponent } from './button.component';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** Something entered earlier, in a card of rows. With an `action` ("Edit") it leads back there. Further lines go between the tags. */
@Component({
  selector: 'app-fact-row',
  imports: [ButtonComponent, IconComponent],
  template: `
    @if (icon(); as icon) {
      <app-icon [name]="icon" />
    }
    <div class="grow">
      <p class="muted">{{ label() }}</p>
      <p class="heading">{{ heading() }}</p>
      @if (text()) {
        <p class="muted own-way">{{ text() }}</p>
      }
      <ng-content />
    </div>
    @if (action()) {
      <button appButton look="link" [attr.aria-label]="action() + ': ' + label()" (click)="edit.emit()">{{ action() }}</button>
    }
  `,
  host: { class: 'line ruled line-body' },
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
    }
    .grow {
      flex-basis: 7rem;
      overflow-wrap: anywhere;
    }
    .heading {
      font-weight: 650;
    }
    app-icon {
      color: var(--accent);
    }
  `,
})
export class FactRowComponent {
  readonly label = input.required<string>();
  /**
   * Its paragraph is rendered even when this is empty, unlike the one for `text`.
   */
  readonly heading = input('');
  readonly text = input<string>();
  readonly icon = input<IconName>();
  /**
   * Also begins the button's spoken name: "Edit" beside the label "Sender" is read as "Edit:
   * Sender", which tells the buttons of several rows apart.
   */
  readonly action = input<string>();
  readonly edit = output();
}
