import { Component } from '@angular/core';

/** Holds the buttons at the foot of a page, drawer or popover. */
@Component({
  selector: 'app-button-bar',
  template: `<ng-content />`,
  styles: `
    :host {
      display: grid;
      flex: none;
      gap: 8px;
      padding: 12px var(--bar-gutter, var(--gutter)) var(--bar-end, max(12px, var(--ion-safe-area-bottom, 0px)));
      border-block-start: 1px solid var(--bar-line, var(--line));
      background: var(--bar-ground, var(--paper));
    }
  `,
})
export class ButtonBarComponent {}
