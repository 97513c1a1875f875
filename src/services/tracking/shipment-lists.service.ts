import { inject, Injectable } from '@angular/core';
import { Shipment, ShipmentsGroupData } from '@app/core/records/shipment';
import { PickupDropOffShipment, ShipmentCreation, ShipmentCreationGroupData } from '@app/core/records/shipment-creation';
import { CreatedShipmentListsDao } from '@app/storage/dao/shipments/created-shipment-lists.dao';
import { ShipmentListsDao } from '@app/storage/dao/shipments/shipment-lists.dao';
import { grouped } from '@app/core/utils/grouped';

/** The user's shipments as the phone knows them, in pages of 50 rows. A group may go on on the next page. */
@Injectable({ providedIn: 'root' })
export class ShipmentListsService {
  private readonly created = inject(CreatedShipmentListsDao);
  private readonly tracked = inject(ShipmentListsDao);

  /** Those to the user ("Y") by the day they are due, or those from the user ("N") by the day they were created. */
  async getMyShipmentsOffLine(offset: number, isShipmentToMe: 'Y' | 'N', search = ''): Promise<ShipmentsGroupData> {
    const groups =
      isShipmentToMe === 'Y'
        ? grouped(await this.tracked.getMyShipmentsByEDD(offset, search), ({ eddSortedDate }) => eddSortedDate)
        : grouped(await this.tracked.getMyShipmentsByCreatedDate(offset, search), createdDay);
    return { shipmentsGroup: groups.map((shipments) => ({ shipments })) };
  }

  /** Those that the app created and that still wait: to be dropped off, then to be picked up. */
  async getMyShipmentCreationDataDisplay(offset: number, search = ''): Promise<ShipmentCreationGroupData> {
    const waiting = await this.created.getShipmentCreationDataDisplayMain(offset, search);
    const groups = grouped(waiting, ({ shipmentStatusId }) => shipmentStatusId);
    return { shipmentcreationGroup: groups.map((shipments) => ({ shipments })) };
  }

  /** All that is stored of a waiting shipment. */
  getMyShipmentCreationData(listed: Pick<PickupDropOffShipment, 'referenceNo' | 'shipmentId'>): Promise<ShipmentCreation[]> {
    return this.created.getShipmentCreationDataMain(listed);
  }

  /** All that is stored of a created shipment that is on its way. */
  getMyShipmentCreationDetailOffLine(airWayBill: string, id: string): Promise<ShipmentCreation[]> {
    return this.created.getShipmentCreationTrackingData(airWayBill, id);
  }

  /** The stored shipment with this number: with "Y" only one to the user, with an id only that row. */
  getMyShipmentsDetailOffLine(airWayBill: string, isShipmentToMe?: Shipment['isShipmentToMe'], id?: string): Promise<Shipment | undefined> {
    return this.tracked.getMyShipmentsDetailOffline(airWayBill, isShipmentToMe, id);
  }
}

function createdDay({ sortedShipmentCreatedDate = '' }: Shipment): string {
  return sortedShipmentCreatedDate.split('T')[0];
}
