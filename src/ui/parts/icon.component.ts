/*
 * Looks up the path data for `name` and draws it as a single SVG path, stroked in the colour of
 * the surrounding text. The inputs reach the styles through host classes and the custom property
 * `--size`.
 */
import { Component, computed, input } from '@angular/core';
import { IconName, ICONS, TURNING } from './icons';

/** One of the app's symbols. It says nothing to screen readers: the words stand beside it. */
@Component({
  selector: 'app-icon',
  template: `<svg viewBox="0 0 24 24" aria-hidden="true"><path [attr.d]="lines()" /></svg>`,
  host: { '[class.turning]': 'turning()', '[class.filled]': 'filled()', '[style.--size.rem]': 'size() / 16' },
  styles: `
    :host {
      display: inline-block;
      flex: none;
      inline-size: var(--size);
      block-size: var(--size);
    }
    svg {
      display: block;
      fill: none;
      stroke: currentColor;
      stroke-width: 1.8;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
    :host(.filled) svg {
      fill: currentColor;
    }
    :host(.turning:dir(rtl)) svg {
      transform: scaleX(-1);
    }
  `,
})
export class IconComponent {
  readonly name = input.required<IconName>();
  /**
   * In pixels at a root font size of 16px. The host divides it by 16 to get rem, so 22 becomes
   * 1.375rem and grows with the root font size.
   */
  readonly size = input(22);
  readonly filled = input(false);

  protected readonly lines = computed(() => ICONS[this.name()]);
  protected readonly turning = computed(() => TURNING.has(this.name()));
}
