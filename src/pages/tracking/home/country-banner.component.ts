import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { NetworkState } from '@app/platform/network-state';
import { ServerFiles } from '@app/services/backend/server-files.service';

const LAST_PICTURE = 'PICTURE';

/** The picture of the user's country behind what the page puts on it; one of the app's own for countries without. */
@Component({
  selector: 'app-country-banner',
  template: `
    <picture>
      @if (isMissing()) {
        <img src="assets/home.svg" alt="" />
      } @else {
        <source media="(min-width: 768px)" [srcset]="files.getCountryImageURL(true)" />
        <img [src]="address()" [class.loading]="!isLoaded()" alt="" (load)="keep($event)" (error)="isMissing.set(true)" />
      }
    </picture>
    <div><ng-content /></div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: flex-end;
      isolation: isolate;
      position: relative;
      overflow: hidden;
      min-block-size: clamp(200px, 36vh, 340px);
      border-radius: var(--r-sheet);
      background: var(--behind-picture);
      color: var(--on-picture);
      text-shadow: 0 0 12px var(--behind-picture);
    }
    picture {
      position: absolute;
      inset: 0;
      z-index: -1;
    }
    /* dark behind the words, however high large text makes them */
    div {
      --shade: color-mix(in srgb, var(--behind-picture) 65%, transparent);

      display: grid;
      flex: 1;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
      padding: 3rem 8px 8px;
      background: linear-gradient(transparent, var(--shade) 3rem, var(--behind-picture));
    }
    img {
      inline-size: 100%;
      block-size: 100%;
      object-fit: cover;
      transition: opacity var(--quick);
    }
    .loading {
      opacity: 0;
    }
  `,
})
export class CountryBannerComponent {
  private readonly network = inject(NetworkState);
  protected readonly files = inject(ServerFiles);
  protected readonly address = computed(() => this.files.getCountryImageURL(false));
  /** Until the network comes back, or the user moves to another country. */
  protected readonly isMissing = linkedSignal({ source: () => [this.address(), this.network.online()], computation: () => false });
  /** A picture that was fetched ahead needs no fading in. */
  protected readonly isLoaded = signal(!!localStorage.getItem(LAST_PICTURE));

  /** index.html fetches the same picture at the next start, before the app knows which it is. */
  protected keep({ target }: Event): void {
    this.isLoaded.set(true);
    localStorage.setItem(LAST_PICTURE, (target as HTMLImageElement).currentSrc);
  }
}
