import { Component, input } from '@angular/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** A big way into a feature, maybe with a chip; tiles stand side by side in an element with the class `tiles`. */
@Component({
  selector: 'button[appTile]',
  imports: [IconComponent],
  template: `
    <span class="head"><app-icon [name]="icon()" [size]="26" /><ng-content select="app-chip" /></span>
    <span><ng-content /></span>
  `,
  host: { type: 'button' },
  styles: `
    :host {
      display: grid;
      align-content: space-between;
      gap: 26px;
      padding: 14px;
      border-radius: var(--r-card);
      background: var(--paper);
      box-shadow: var(--shadow-card);
      font-weight: 650;
      line-height: 1.25;
      overflow-wrap: anywhere;
      transition: background var(--quick);
    }
    :host(:active) {
      background: var(--accent-tint);
    }
    .head {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 4px;
    }
    app-icon {
      color: var(--accent);
    }
  `,
})
export class TileComponent {
  readonly icon = input.required<IconName>();
}
