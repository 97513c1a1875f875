import { Injectable } from '@angular/core';
import { Sent } from '@app/core/records/sent';
import type { Checkout } from '@app/services/shipping/shipment-creation.service';
import { UnclearList } from '../unclear/unclear-list';

/** Holds no names or addresses. Without a checkout, the shipment was to be paid by account or at the counter. */
export interface UnclearNote extends Partial<Sent> {
  checkout?: Checkout;
  /** The user has heard that it is unclear. */
  isTold?: boolean;
}

const isSame = (one: UnclearNote, other: UnclearNote) => one.checkout?.shipmentId === other.checkout?.shipmentId;

/** Notes for as long as it is unclear whether a shipment was created or paid. The draft ends with the app, as while its user is in the bank's. */
@Injectable({ providedIn: 'root' })
export class UnclearShipment extends UnclearList<UnclearNote> {
  constructor() {
    super('UNCLEAR_SHIPMENT', { isSame, isOver: () => false }, () => import('./interrupted-shipment').then((m) => m.InterruptedShipment));
  }
}
