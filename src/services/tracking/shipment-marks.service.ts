import { inject, Injectable } from '@angular/core';
import {
  EVENT_RELOAD_FROMMESHIPMENTCREATION,
  EVENT_RELOAD_FROMMESHIPMETS,
  EVENT_RELOAD_TOMESHIPMETS,
  IS_SHIPMENT_TOME,
  SHIPMENT_TYPE_IB,
  SHIPMENT_TYPE_OB,
  SHIPMENT_TYPE_WC,
} from '@app/core/constants/app-constants';
import { FROMMESHIPMENTS, TOMESHIPMENTS } from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Shipment } from '@app/core/records/shipment';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { CreatedShipmentsDao } from '@app/storage/dao/shipments/created-shipments.dao';
import { ShipmentsDao } from '@app/storage/dao/shipments/shipments.dao';
import { SHIPMENTS_METHOD_MARKASDELETE, SHIPMENTS_METHOD_MARKASREAD, SHIPMENTS_SERVICE } from '@app/services/backend/api-methods';
import { Mark, Marks } from '@app/services/sync/marks';

/** By what the backend calls it: still waiting, to the user, from the user. */
const RELOADED = {
  [SHIPMENT_TYPE_WC]: EVENT_RELOAD_FROMMESHIPMENTCREATION,
  [SHIPMENT_TYPE_IB]: EVENT_RELOAD_TOMESHIPMETS,
  [SHIPMENT_TYPE_OB]: EVENT_RELOAD_FROMMESHIPMETS,
} as const;
type ShipmentType = keyof typeof RELOADED;

/** Marks listed shipments as read and deletes them: on the phone first, then at the backend. */
@Injectable({ providedIn: 'root' })
export class ShipmentMarksService {
  private readonly created = inject(CreatedShipmentsDao);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly marks = inject(Marks);
  private readonly tracked = inject(ShipmentsDao);

  async markRecordAsRead(shipment: Shipment | PickupDropOffShipment): Promise<void> {
    if (!isTracked(shipment)) {
      await this.created.markAsRead(shipment);
      return this.mark('read', SHIPMENT_TYPE_WC, shipment._id);
    }
    await this.tracked.markAsRead(shipment);
    const type = directionOf(shipment);
    const key = type === SHIPMENT_TYPE_OB ? { shipmentId: shipment.airWayBill } : { _id: shipment._id };
    await this.mark('read', type, shipment._id, { ...key, userId: this.globals.currentUser().userId });
  }

  async deleteShipment(shipment: Shipment | PickupDropOffShipment): Promise<'success'> {
    const { _id } = shipment;
    if (!isTracked(shipment)) {
      await this.created.deleteShipmentCreation(shipment);
      await this.mark('deleted', SHIPMENT_TYPE_WC, _id);
      return 'success';
    }
    await this.tracked.deleteShipment(shipment);
    const type = directionOf(shipment);
    await this.mark('deleted', type, _id, { _id, userId: this.globals.currentUser().userId });
    if (type === SHIPMENT_TYPE_OB) this.forgetCreation(shipment);
    return 'success';
  }

  private async mark(kind: Mark['kind'], shipmentType: ShipmentType, id = '', key: object = { _id: id }): Promise<void> {
    const list = shipmentType === SHIPMENT_TYPE_IB ? TOMESHIPMENTS : FROMMESHIPMENTS;
    const method = kind === 'read' ? SHIPMENTS_METHOD_MARKASREAD : SHIPMENTS_METHOD_MARKASDELETE;
    await this.marks.set({ list, id, kind, service: SHIPMENTS_SERVICE, method, data: { ...key, shipmentType } });
    this.events.publish(RELOADED[shipmentType]);
  }

  /** What a tracked shipment was created with goes too. */
  private forgetCreation({ airWayBill, _id }: Shipment): void {
    this.created
      .deleteTrackedShipmentCreation(airWayBill, _id)
      .catch((error: unknown) => console.error('What a shipment was created with was not deleted', error));
  }
}

function isTracked(shipment: Shipment | PickupDropOffShipment): shipment is Shipment {
  return 'airWayBill' in shipment;
}

const directionOf = ({ isShipmentToMe }: Shipment) => (isShipmentToMe === IS_SHIPMENT_TOME ? SHIPMENT_TYPE_IB : SHIPMENT_TYPE_OB);
