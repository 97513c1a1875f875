import { computed, inject, Injectable, resource, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { rebuildShipment } from '@app/core/created-shipment/created-shipment';
import { Globals } from '@app/core/globals/globals';
import { FinalData, ShipmentSummaryParams } from '@app/core/records/final-data';
import { PickupDropOffShipment, ShipmentCreation } from '@app/core/records/shipment-creation';
import { Today } from '@app/platform/today';
import { lastDropOffDay } from '@app/services/shipping/requests/final-parts';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { Inputs } from '@app/ui/navigation/screens';

type PageParams = Inputs<'shipment-creation-dropoff'>;

/** A stored shipment has the record that it was rebuilt from. */
export type ShownShipment = FinalData & Pick<ShipmentSummaryParams, 'shipmentCreationData' | 'getQR'> & { stored?: ShipmentCreation };

/** The shipment on the page: one that was created just now, or one that the phone has stored, which needs no connection. */
@Injectable()
export class CreatedShipment {
  private readonly globals = inject(Globals);
  private readonly lists = inject(ShipmentListsService);
  private readonly today = inject(Today);
  private readonly translate = inject(TranslateService);

  readonly pageParams = signal<PageParams | undefined>(undefined);

  /** The list's row, when the page was opened from there. */
  readonly listed = computed(() => {
    const params = this.pageParams();
    return params?.fromFromMe ? params : undefined;
  });

  readonly reading = resource({ params: this.listed, loader: ({ params }) => this.read(params.userSelectedShipmentData) });

  readonly shipment = computed<ShownShipment | undefined>(() => {
    const params = this.pageParams();
    if (!params?.fromFromMe) return params;
    return this.reading.hasValue() ? this.reading.value() : undefined;
  });

  // These three are known before a stored shipment has been read.
  readonly fromFromMe = computed(() => !!this.listed());
  readonly isClick = computed(() => !!this.pageParams()?.ratesDTOData.shipmentOnline);
  readonly isSchedulepickup = computed(() => {
    const { toBePickedUp } = this.shipment()?.shipmentCreationData ?? this.listed()?.userSelectedShipmentData ?? {};
    return this.isClick() && toBePickedUp === 'Y';
  });

  /** A courier is wanted, and none could be booked. */
  readonly isPendingPickup = computed(() => this.isSchedulepickup() && this.shipment()?.shipmentCreationData.pendingPickupBooking === 'Y');

  /** The last day on which the counter takes it, as on the list's card. */
  readonly dropOffDay = computed(() => {
    const { shipmentCreationDate = '' } = this.shipment()?.shipmentCreationData ?? {};
    const { shipmentCreationRefNumValidity } = this.globals.generalSettings();
    return this.listed()?.userSelectedShipmentData.dropOffDate || lastDropOffDay(shipmentCreationDate, shipmentCreationRefNumValidity);
  });

  /** The last day on which the counter would have taken it has passed. What is paid already can still be handed in. */
  readonly isDropOffOver = computed(() => !this.isClick() && this.dropOffDay() < this.today.day());

  private async read(row: PickupDropOffShipment): Promise<ShownShipment | undefined> {
    const stored = (await this.lists.getMyShipmentCreationData(row)).at(0);
    if (!stored) return undefined;
    const shipment = rebuildShipment(stored, (key) => this.translate.instant(key));
    return { ...shipment, stored, getQR: !!shipment.deliveryOptionsData[0].isLabelless };
  }
}
