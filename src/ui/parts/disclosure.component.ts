/*
 * Shows a text button with an arrow, both it and aria-expanded following one input; an invisible
 * layer widens the tap area by 14px above and below and 8px at the sides.
 */
import { Component, input } from '@angular/core';
import { IconComponent } from './icon.component';

/** A button that shows and hides what stands below it; its arrow tells which. */
@Component({
  selector: 'button[appDisclosure]',
  imports: [IconComponent],
  template: `<span><ng-content /></span><app-icon [name]="open() ? 'up' : 'down'" [size]="18" />`,
  host: { type: 'button', '[attr.aria-expanded]': 'open()' },
  styles: `
    :host {
      display: inline-flex;
      align-items: center;
      gap: 4px;
      position: relative;
      color: var(--link, var(--accent));
      font-size: var(--text-s);
      font-weight: 600;
    }
    :host::after {
      content: '';
      position: absolute;
      inset: -14px -8px;
    }
  `,
})
export class DisclosureComponent {
  /**
   * A tap doesn't change it here: the parent has to flip it and show or hide the content.
   */
  readonly open = input.required<boolean>();
}
