/*
 * Shows one list fed by two tables, one of shipments created in the app and one of tracked
 * shipments. Each table's loader fetches by offset and search text, flattens the returned groups
 * and maps the records to list entries; the list joins both tables for the template. A tap comes
 * back through open, which marks the entry as read and then navigates to one of two pages,
 * depending on the kind of record.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { Analytics } from '@app/telemetry/analytics';
import { isPendingPickup, listedCreated } from './created-shipments';
import { FROM_ME } from './list-kinds';
import { ListedShipment } from './listed-shipment';
import { ShipmentList } from './shipment-list';
import { ShipmentListComponent } from './shipment-list.component';
import { ShipmentTable } from './shipment-table';
import { ShippingInvitationComponent } from './shipping-invitation.component';
import { listedFromMe } from './tracked-shipments';

/** What the user has sent: first what still waits to be handed over, then what is on its way, by the day on which it was created. */
@Component({
  selector: 'app-from-me',
  imports: [IonContent, NoticeComponent, ShipmentListComponent, ShippingInvitationComponent, TranslatePipe],
  template: `
    <ion-content>
      @if (!list.isOpen() || list.isEmpty()) {
        <app-shipping-invitation />
      } @else {
        <app-shipment-list [list]="list" (open)="open($event)" />
        @if (maxListLimit()) {
          <app-notice>{{ 'fromme_maxListing' | translate }}</app-notice>
        }
      }
    </ion-content>
  `,
})
export class FromMePage {
  private readonly analytics = inject(Analytics);
  private readonly lists = inject(ShipmentListsService);
  private readonly navigator = inject(Navigator);
  private readonly opening = new Attempt();

  /**
   * The groups of the reply are dropped here, since listedCreated gives each entry a category of
   * its own.
   */
  private readonly created = new ShipmentTable(async (offset, search) => {
    const { shipmentcreationGroup } = await this.lists.getMyShipmentCreationDataDisplay(offset, search);
    return shipmentcreationGroup.flatMap(({ shipments }) => shipments).map(listedCreated);
  });
  private readonly tracked = new ShipmentTable(async (offset, search) => {
    const { shipmentsGroup } = await this.lists.getMyShipmentsOffLine(offset, AppConstants.IS_SHIPMENT_FROMME, search);
    return shipmentsGroup.flatMap(({ shipments }) => shipments).map(listedFromMe);
  });
  /**
   * Must stay below both tables: field initialisers run in order, and the array would otherwise
   * hold undefined. Created shipments come first in it.
   */
  protected readonly list = new ShipmentList(FROM_ME, [this.created, this.tracked]);

  constructor() {
    this.analytics.trackState(FROM_ME.state, FROM_ME.context);
  }

  /**
   * Counts tracked entries only, so created ones never bring up the notice. It is true from
   * exactly the limit upwards, and the template asks only while the list itself is shown.
   */
  protected maxListLimit(): boolean {
    return this.tracked.shipments().length >= AppConstants.SHIPMENT_DISPLAY_LIMIT;
  }

  protected open(listed: ListedShipment): Promise<void> {
    return this.opening.run(async () => {
      this.list.markAsRead(listed);
      const { shipment } = listed;
      // The record types are told apart by the presence of the airWayBill key, not by its value,
      // so a created shipment must not carry that key, even as undefined.
      await ('airWayBill' in shipment ? this.openDetails(shipment) : this.openShipmentCreationDropOffDetails(shipment));
    });
  }

  private openDetails(shipment: Shipment): Promise<boolean> {
    this.analytics.trackAction(FROM_ME.detailsOpened, FROM_ME.context);
    // Passes a copy with fromModule added, which leaves the listed record itself unchanged.
    return this.navigator.forward('/tracking-details', { ...shipment, fromModule: AppConstants.ADOBE_SUBMODULE_FROM_ME });
  }

  private openShipmentCreationDropOffDetails(shipment: PickupDropOffShipment): Promise<boolean> {
    // Both type flags are false for a type that is neither. The pending flag comes from the same
    // lookup as the card's advice, so page and card agree.
    return this.navigator.forward('/shipment-creation-dropoff', {
      ratesDTOData: {
        shipmentOnline: shipment.type === AppConstants.SHIPMENTCREATE_TYPE_CLICKFLOW,
        shipmentDropOff: shipment.type === AppConstants.SHIPMENTCREATE_TYPE_WALKFLOW,
        isSchedulepickup: shipment.isSchedulePickup === AppConstants.INDICATOR_YES,
      },
      userSelectedShipmentData: shipment,
      fromFromMe: true,
      fromZorbin: false,
      isPendingPickup: isPendingPickup(shipment),
    });
  }
}
