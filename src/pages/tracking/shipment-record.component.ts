import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CHECK_POINT_STATUS_DELIVERED, IS_SHIPMENT_TOME } from '@app/core/constants/app-constants';
import { RebuiltShipment } from '@app/core/created-shipment/created-shipment';
import { Shipment } from '@app/core/records/shipment';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { addressInOneLine } from '@app/core/utils/address-lines';
import { transformTitleCase } from '@app/core/utils/string-util';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { hasStatus } from '@app/services/tracking/shipment-status';
import { LookUp } from '@app/ui/forms/look-ups';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CardComponent } from '@app/ui/parts/card.component';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ProofOfDelivery } from './proof-of-delivery';

/** Who sends what to whom: what a signed-in user knows of a shipment of their own. */
@Component({
  selector: 'app-shipment-record',
  imports: [CardComponent, DisclosureComponent, IconComponent, PendingComponent, RowComponent, TranslatePipe],
  templateUrl: './shipment-record.component.html',
  styles: `
    img,
    app-pending {
      inline-size: 100%;
    }
    img {
      border-radius: var(--r-field);
    }
  `,
})
export class ShipmentRecordComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  protected readonly proof = inject(ProofOfDelivery);
  protected readonly titleCase = transformTitleCase;

  readonly shipment = input.required<Shipment>();
  /** Knows the pieces. */
  readonly newest = input<TrackingCheckpoint>();
  readonly imgSrc = input.required<LookUp<string | undefined>>();
  readonly creation = input<RebuiltShipment>();

  protected readonly expanded = signal(false);
  protected readonly isToMe = computed(() => this.shipment().isShipmentToMe === IS_SHIPMENT_TOME);
  protected readonly isDelivered = computed(() => hasStatus(this.shipment(), CHECK_POINT_STATUS_DELIVERED));
  protected readonly senderAddress = computed(() => fullAddress(this.shipment(), 'sender'));
  protected readonly receiverPlace = computed(() => {
    const { receiverServicePointName } = this.shipment();
    return [transformTitleCase(receiverServicePointName ?? ''), fullAddress(this.shipment(), 'receiver')].filter(Boolean).join(', ');
  });
  protected readonly pickup = computed(() => {
    const { pickupDate, pickupTime } = this.shipment();
    const time = pickupTime ? this.dates.getParsedTime(pickupTime).toLowerCase() : '';
    return `${this.dates.getDay(pickupDate, 1)} ${time}`.trim();
  });

  protected openPopover(track: TrackingCheckpoint): Promise<unknown> {
    return this.overlays.drawer('popover-pieces-content', { track });
  }

  protected async viewShipmentSummary(): Promise<void> {
    const creation = this.creation();
    if (!creation) return;
    await this.navigator.forward('/shipment-creation-reviewshipment', {
      ...creation,
      fromDropOff: false,
      fromFromMe: true,
      fromZorbin: true,
    });
  }
}

function fullAddress(shipment: Shipment, party: 'sender' | 'receiver'): string {
  return addressInOneLine({
    addLn1: shipment[`${party}Address1`],
    addLn2: shipment[`${party}Address2`],
    addLn3: shipment[`${party}Address3`],
    suburb: shipment[`${party}CtyDist`],
    postCd: shipment[`${party}Zip`],
    ctyNm: shipment[`${party}CtyNm`],
    ctryCd: shipment[`${party}CtryCd`],
    ctryNm: shipment[`${party}CtryNm`],
  });
}
