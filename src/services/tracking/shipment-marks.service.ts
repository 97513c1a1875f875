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
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Shipment } from '@app/core/records/shipment';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { CreatedShipmentsDao } from '@app/storage/dao/shipments/created-shipments.dao';
import { ShipmentsDao } from '@app/storage/dao/shipments/shipments.dao';
import { SHIPMENTS_METHOD_MARKASDELETE, SHIPMENTS_METHOD_MARKASREAD, SHIPMENTS_SERVICE } from '@app/services/backend/api-methods';
import { HttpService } from '@app/services/backend/http.service';

/** By what the backend calls it: still waiting, to the user, from the user. */
const RELOADED = {
  [SHIPMENT_TYPE_WC]: EVENT_RELOAD_FROMMESHIPMENTCREATION,
  [SHIPMENT_TYPE_IB]: EVENT_RELOAD_TOMESHIPMETS,
  [SHIPMENT_TYPE_OB]: EVENT_RELOAD_FROMMESHIPMETS,
} as const;
type ShipmentType = keyof typeof RELOADED;

/** Marks listed shipments as read and deletes them: on the phone first, then the backend is told, which nobody waits for. */
@Injectable({ providedIn: 'root' })
export class ShipmentMarksService {
  private readonly created = inject(CreatedShipmentsDao);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly http = inject(HttpService);
  private readonly tracked = inject(ShipmentsDao);

  async markRecordAsRead(shipment: Shipment | PickupDropOffShipment): Promise<void> {
    if (!isTracked(shipment)) {
      await this.created.markAsRead(shipment);
      return this.tell(SHIPMENTS_METHOD_MARKASREAD, SHIPMENT_TYPE_WC, { _id: shipment._id });
    }
    await this.tracked.markAsRead(shipment);
    const type = directionOf(shipment);
    const key = type === SHIPMENT_TYPE_OB ? { shipmentId: shipment.airWayBill } : { _id: shipment._id };
    this.tell(SHIPMENTS_METHOD_MARKASREAD, type, { ...key, userId: this.globals.currentUser().userId });
  }

  async deleteShipment(shipment: Shipment | PickupDropOffShipment): Promise<'success'> {
    const { _id } = shipment;
    if (!isTracked(shipment)) {
      await this.created.deleteShipmentCreation(shipment);
      this.tell(SHIPMENTS_METHOD_MARKASDELETE, SHIPMENT_TYPE_WC, { _id });
      return 'success';
    }
    await this.tracked.deleteShipment(shipment);
    const type = directionOf(shipment);
    this.tell(SHIPMENTS_METHOD_MARKASDELETE, type, { _id, userId: this.globals.currentUser().userId });
    if (type === SHIPMENT_TYPE_OB) this.forgetCreation(shipment);
    return 'success';
  }

  /** The HTTP service logs a failure, and the next sync brings the backend's view. */
  private tell(method: string, shipmentType: ShipmentType, key: object): void {
    this.http.request(method, SHIPMENTS_SERVICE, { ...key, shipmentType }).catch(() => undefined);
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
