/*
 * Shows a package type's picture in a small tile, or a box icon instead. The address is joined
 * from the backend's base, the image name and the app version, while one signal decides which of
 * the two the template renders.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { getBuildInformation } from '@app/core/utils/device-util';
import { DeviceInfo } from '@app/platform/device-info';
import { HttpService } from '@app/services/backend/http.service';
import { IconComponent } from '@app/ui/parts/icon.component';

/** The backend's picture of a package type; a plain box where it has none, or the picture doesn't load. */
@Component({
  selector: 'app-package-picture',
  imports: [IconComponent],
  template: `
    @if (isShown()) {
      <img alt="" [src]="address()" (error)="isShown.set(false)" />
    } @else {
      <app-icon name="box" [size]="28" />
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      inline-size: 48px;
      block-size: 48px;
      border-radius: var(--r-field);
      background: var(--accent-tint);
      color: var(--accent);
    }
    img {
      inline-size: 40px;
      block-size: 40px;
      object-fit: contain;
    }
  `,
})
export class PackagePictureComponent {
  private readonly url = inject(HttpService).getPackagesImageBaseUrl();
  private readonly appVersionParam = `?appVersion=${getBuildInformation(inject(DeviceInfo))}`;

  readonly image = input<string>();

  protected readonly address = computed(() => this.url + this.image() + this.appVersionParam);
  /**
   * Follows `image`, so a picture that failed to load hides only itself: the next image name sets
   * this to true again. As `address` is read only while this is true, it never has to cope with a
   * missing name.
   */
  protected readonly isShown = linkedSignal(() => !!this.image());
}
