import { Component, input, output } from '@angular/core';
import { IconComponent } from './icon.component';

/** Looks like a search field and leads to the page that searches; icon buttons stand at its end. */
@Component({
  selector: 'app-search-entry',
  imports: [IconComponent],
  template: `
    <button type="button" (click)="opened.emit()"><app-icon name="find" />{{ text() }}</button>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-block-size: 60px;
      padding-inline-end: 6px;
      border-radius: var(--r-card);
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }
    button:first-child {
      display: flex;
      flex: 1;
      align-items: center;
      align-self: stretch;
      gap: 10px;
      padding-inline: 16px;
      border-radius: inherit;
      color: var(--ink-3);
      font-size: var(--text-field);
    }
  `,
})
export class SearchEntryComponent {
  readonly text = input.required<string>();
  readonly opened = output();
}
