import { Component, input } from '@angular/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** Nothing here yet, or nothing more to do: says why, and between the tags offers what to do next. */
@Component({
  selector: 'app-empty-state',
  imports: [IconComponent],
  template: `
    <app-icon [name]="icon()" [size]="32" />
    @if (heading()) {
      <h2 class="title">{{ heading() }}</h2>
    }
    @if (text()) {
      <p class="muted">{{ text() }}</p>
    }
    <div class="stack"><ng-content /></div>
  `,
  styles: `
    :host {
      display: grid;
      justify-items: center;
      gap: 8px;
      max-inline-size: 340px;
      margin-inline: auto;
      padding-block: 12vh 24px;
      text-align: center;
    }
    app-icon {
      box-sizing: content-box;
      margin-block-end: 12px;
      padding: 20px;
      border-radius: 50%;
      background: var(--accent-tint);
      color: var(--accent);
    }
    div {
      --gap: 8px;

      min-inline-size: min(12rem, 100%);
    }
    p {
      margin-block-end: 12px;
    }
  `,
})
export class EmptyStateComponent {
  readonly icon = input.required<IconName>();
  /** Not needed where the page's own says it. */
  readonly heading = input<string>();
  readonly text = input<string>();
}
