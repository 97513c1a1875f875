import { Component, input } from '@angular/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';
import { nameScreenBy } from './name-screen';

/** What every popover looks like: a symbol, a headline, a few words and the button bar that closes it. */
@Component({
  selector: 'app-popover-frame',
  imports: [IconComponent],
  template: `
    <div class="content stack">
      @if (icon(); as icon) {
        <app-icon [name]="icon" [size]="28" />
      }
      <h2 class="title">{{ heading() }}</h2>
      <ng-content />
    </div>
    <ng-content select="app-button-bar" />
  `,
  styles: `
    :host {
      --bar-gutter: 20px;
      --bar-line: transparent;
      --bar-end: 20px;

      display: flex;
      flex-direction: column;
      min-block-size: 0;
    }
    .content {
      --gap: 8px;
      --row-inset: 20px;
      --row-bleed: 20px;

      padding: 24px 20px 8px;
      overflow: hidden auto;
    }
    app-icon {
      box-sizing: content-box;
      margin-block-end: 4px;
      padding: 12px;
      border-radius: 50%;
      background: var(--accent-tint);
      color: var(--accent);
    }
  `,
})
export class PopoverFrameComponent {
  readonly icon = input<IconName>();
  readonly heading = input.required<string>();

  constructor() {
    nameScreenBy(this.heading);
  }
}
