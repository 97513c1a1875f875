import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { CreatedShipmentListsDao } from '@app/storage/dao/shipments/created-shipment-lists.dao';
import { ShipmentListsDao } from '@app/storage/dao/shipments/shipment-lists.dao';

/** How many shipments there are; none in a list that the country doesn't offer. */
@Injectable({ providedIn: 'root' })
export class ShipmentCountsService {
  private readonly created = inject(CreatedShipmentListsDao);
  private readonly globals = inject(Globals);
  private readonly tracked = inject(ShipmentListsDao);

  /** Those to the user that aren't closed. */
  async getToMeAllShipmentsCount(): Promise<number> {
    return this.hasToMe() ? this.tracked.getToMeAllShipmentsCount() : 0;
  }

  /** Unread ones to the user, as below from the user and created but still waiting. */
  async getToMeShipmentsCount(): Promise<number> {
    return this.hasToMe() ? this.tracked.getToMeShipmentsCount() : 0;
  }

  async getFromMeShipmentsCount(): Promise<number> {
    return this.hasFromMe() ? this.tracked.getFromMeShipmentsCount() : 0;
  }

  async getFromMeShipmentCreationCount(): Promise<number> {
    return this.hasFromMe() ? this.created.getFromMeShipmentCreationCount() : 0;
  }

  private hasToMe(): boolean {
    return !!this.globals.generalSettings().isToMeShipmentEnable;
  }

  private hasFromMe(): boolean {
    return !!this.globals.generalSettings().isFromMeShipmentEnable;
  }
}
