import { Component, input, linkedSignal } from '@angular/core';
import { getCountryCodeForMap } from '@app/core/utils/country-code-util';

/** The flag of a country, or an empty place of the same size. It says nothing to screen readers: the name stands beside it. */
@Component({
  selector: 'app-flag',
  template: `
    @if (file()) {
      <img alt="" loading="lazy" decoding="async" [src]="'assets/flags/' + file() + '.svg'" (error)="file.set('')" />
    }
  `,
  styles: `
    :host {
      display: inline-block;
      flex: none;
      inline-size: 1.5rem;
      block-size: 1.5rem;
    }
    img {
      display: block;
      inline-size: 100%;
      block-size: 100%; /* also before it has loaded */
      border-radius: 50%;
      box-shadow: 0 0 0 1px var(--line);
    }
  `,
})
export class FlagComponent {
  readonly country = input.required<string | undefined>();

  protected readonly file = linkedSignal(() => getCountryCodeForMap(this.country()).toLowerCase());
}
