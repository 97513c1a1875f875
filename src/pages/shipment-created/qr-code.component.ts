import { Component, inject, input, resource } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ShipmentDocuments } from '@app/shared/shipment/shipment-documents';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { ShownShipment } from './created-shipment';

/** The QR code that takes the place of a label. It is fetched when it is shown. */
@Component({
  selector: 'app-qr-code',
  imports: [ButtonComponent, LoadingComponent, TranslatePipe],
  template: `
    @if (picture.hasValue() && picture.value()) {
      <img [src]="'data:image/png;base64,' + picture.value()" [alt]="'created_qrCode' | translate" />
    } @else if (picture.isLoading()) {
      <app-loading />
    } @else {
      <p>{{ 'created_noQRCode' | translate }}</p>
      @if (picture.error()) {
        <button appButton look="link" (click)="picture.reload()">{{ 'common_tryAgain' | translate }}</button>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      place-content: center;
      gap: 16px;
      min-block-size: 208px;
    }
    img {
      inline-size: 208px;
      border-radius: var(--r-field);
      background: #fff;
      image-rendering: pixelated;
    }
  `,
})
export class QrCodeComponent {
  private readonly documents = inject(ShipmentDocuments);

  readonly shipment = input.required<ShownShipment>();

  protected readonly picture = resource({
    params: this.shipment,
    loader: async ({ params, abortSignal }) => {
      try {
        return await this.documents.fetchQRCode(params.shipmentCreationData);
      } catch (error) {
        if (!abortSignal.aborted) this.documents.tellNotFetched(error);
        throw error;
      }
    },
  });
}
