import { Component, inject, signal } from '@angular/core';
import { ServerFiles } from '../../../services/server-files.service';

/** The picture of the user's country behind what the page puts on it; one of the app's own until it has come, and where there is none. */
@Component({
  selector: 'app-country-banner',
  template: `
    <img src="assets/home.svg" alt="" />
    <picture>
      <source media="(min-width: 768px)" [srcset]="files.getCountryImageURL(true)" />
      <img [src]="files.getCountryImageURL(false)" [class.missing]="!found()" alt="" (load)="found.set(true)" (error)="found.set(false)" />
    </picture>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      justify-content: flex-end;
      gap: 12px;
      isolation: isolate;
      position: relative;
      overflow: hidden;
      min-block-size: clamp(200px, 36vh, 340px);
      padding: 8px;
      border-radius: var(--r-sheet);
      color: var(--on-picture);
      text-shadow: 0 0 12px var(--picture-shade);
    }
    img,
    :host::after {
      position: absolute;
      inset: 0;
      z-index: -1;
      inline-size: 100%;
      block-size: 100%;
      object-fit: cover;
    }
    :host::after {
      content: '';
      background: linear-gradient(transparent 25%, var(--picture-shade) 85%);
    }
    picture img {
      transition: opacity 400ms;
    }
    .missing {
      opacity: 0;
    }
  `,
})
export class CountryBannerComponent {
  protected readonly files = inject(ServerFiles);
  protected readonly found = signal(false);
}
