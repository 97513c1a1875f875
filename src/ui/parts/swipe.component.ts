import { Component, input, output } from '@angular/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** Slides what it holds aside and uncovers a button at the end of the line. The keyboard uncovers it by reaching it; for a mouse it has a place of its own. */
@Component({
  selector: 'app-swipe',
  imports: [IconComponent],
  template: `
    <div><ng-content /></div>
    @if (!disabled()) {
      <button type="button" [attr.aria-label]="label()" (click)="act.emit()"><app-icon [name]="icon()" /></button>
    }
  `,
  styles: `
    :host {
      display: flex;
      border-radius: inherit;
      overflow: auto hidden;
      overscroll-behavior-x: contain;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }
    div {
      display: grid;
      flex: none;
      inline-size: 100%;
      scroll-snap-align: start;
    }
    button {
      flex: none;
      display: grid;
      place-items: center;
      inline-size: 72px;
      background: var(--wrong);
      color: var(--paper);
      scroll-snap-align: end;
    }
    button:focus-visible {
      outline-color: var(--paper);
      outline-offset: -5px;
    }
    @media (hover: hover) {
      div {
        flex: 1;
        min-inline-size: 0;
      }
      button {
        inline-size: 52px;
        border-inline-start: 1px solid var(--line);
      }
      button:not(:hover, :focus-visible) {
        background: none;
        color: var(--ink-3);
      }
    }
  `,
})
export class SwipeComponent {
  readonly icon = input.required<IconName>();
  readonly label = input.required<string>();
  readonly disabled = input(false);
  readonly act = output();
}
