import { inject, Injectable } from '@angular/core';
import { CHANGEDELIVERY_TYPE_TRACKDETAILS } from '@app/core/constants/app-constants';
import { FAILED } from '@app/core/look-up';
import { Shipment } from '@app/core/records/shipment';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { TryAgain } from '@app/ui/alert/try-again';
import { Overlays } from '@app/ui/navigation/overlays';
import { DeliveryService } from '@app/services/tracking/delivery.service';

/** Leads receivers to the site where they choose another day or place, or pay what is due. */
@Injectable({ providedIn: 'root' })
export class DeliveryChange {
  private readonly alerts = inject(AlertUtil);
  private readonly delivery = inject(DeliveryService);
  private readonly overlays = inject(Overlays);
  private readonly tryAgain = inject(TryAgain);

  /** Ends when the user is back, with the shipment's link; without one when there is none to be had, and the user was told. */
  async changeDeliveryAddress(
    shipment: Pick<Shipment, 'airWayBill' | 'vydLink'>,
    requireSecureBrowser: boolean,
  ): Promise<string | undefined> {
    const vydLink = await this.tryAgain.until('changedelivery_titleHeader', () => this.delivery.getVydLink(shipment));
    if (vydLink === FAILED) return undefined;
    if (!vydLink) {
      await this.alerts.showAlert('common_titleError', 'common_serverError');
      return undefined;
    }
    await this.overlays.close('change-delivery-address');
    const shipmentTemp = { vydLink, type: CHANGEDELIVERY_TYPE_TRACKDETAILS } as const;
    await this.overlays.page('change-delivery-address', { shipmentTemp, requireSecureBrowser });
    return vydLink;
  }
}
