import { Injectable } from '@angular/core';
import type { SentShipment, ShipmentOutcome } from '@app/services/shipping/sent-shipment';
import { UnclearList } from '../unclear/unclear-list';

const DAY = 86_400_000;

const keyOf = ({ transactionID, checkout }: SentShipment) => transactionID ?? checkout?.shipmentId;
const isSame = (one: SentShipment, other: SentShipment) => keyOf(one) === keyOf(other);
/** A payment is asked for until it is known whether it was made. */
const isOver = ({ checkout, told, mark, sentAt = 0 }: SentShipment) => !checkout && (!!told || mark === '') && Date.now() - sentAt > DAY;

/** Shipments of which it is unclear whether they were created or paid. The draft ends with the app, as while its user is in the bank's. */
@Injectable({ providedIn: 'root' })
export class UnclearShipment extends UnclearList<SentShipment, ShipmentOutcome> {
  constructor() {
    super('UNCLEAR_SHIPMENT', { isSame, isOver }, () => import('./interrupted-shipment').then((m) => m.InterruptedShipment));
  }

  /** What a guest has paid is completed by whoever has the guest's number: also by its account, when the guest has signed in since. */
  protected override async concerning(): Promise<readonly SentShipment[]> {
    const own = await this.all();
    const { userMobileNo } = this.globals.currentUser();
    const ofNumber = ({ provenNumber }: SentShipment) => provenNumber && (this.globals.isGuest() || provenNumber.number === userMobileNo);
    return (await this.related()).filter((sent) => ofNumber(sent) || own.some((other) => isSame(sent, other)));
  }
}
