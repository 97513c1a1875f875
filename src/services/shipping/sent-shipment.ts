import { Failure } from '@app/core/failure';
import { MobileNumber } from '@app/core/records/mobile-number';
import { Sent } from '@app/core/records/sent';
import { plainText } from '@app/services/backend/sent';
import { fingerprint } from '@app/services/session/crypto-util';
import { ConfirmedShipment } from './requests/confirmed-shipment';

/** By which the backend knows a card payment. */
export interface Checkout {
  shipmentId: string;
  hostedCheckoutId: string;
  countryCd: string;
}

/** What the phone keeps of a shipment until its user knows what became of it: no names and no addresses. */
export interface SentShipment extends Partial<Sent> {
  /** By which it is found in the outbound list. Empty for a card payment, which isn't there before it is paid, and for a change of one that is. */
  mark?: string;
  /** By which it is known when it is entered again, perhaps with the next pickup time. */
  receiver?: string;
  /** Once its card payment has begun. */
  checkout?: Checkout;
  /** Of a guest who has begun to pay: only who proves this number again can complete the payment. */
  provenNumber?: MobileNumber;
  wantsCourier?: boolean;
  /** Once it is known. Its user may not have seen it yet. */
  outcome?: ShipmentOutcome;
  /** Its user has decided to send another one, whatever becomes of it. */
  hasAnother?: boolean;
  /** What its user has heard last. */
  told?: ShipmentOutcome['status'];
  /** When a guest was last asked to prove the number again, in milliseconds. */
  askedAt?: number;
}

export interface ShipmentOutcome {
  /** "missing": it isn't listed, and may be yet. "unproved": the sign-in, or a guest's proof, has ended. */
  status: 'created' | 'failed' | 'missing' | 'paid' | 'unpaid' | 'unclear' | 'unproved';
  /** Only of what was created. */
  number?: string;
  lacksCourier?: boolean;
}

/** A request to create a shipment that got no usable answer: the shipment may exist or not. */
export class Unanswered extends Failure {
  constructor(
    code: string,
    readonly shipment: ConfirmedShipment,
    readonly sent: SentShipment,
  ) {
    super(code);
  }
}

/** The outbound list has no transaction ids, so a shipment is known by the minute in which it was sent, and by what goes where. */
const MARKS = ['type', 'shipmentManifestationDate', 'shipmentManifestationTime', 'receiver', 'receiverAddress1', 'productCode'] as const;

/** The same for a request and for the shipment that it has created. */
export const markOf = (shipment: Partial<Record<(typeof MARKS)[number], unknown>>): Promise<string> =>
  fingerprint(MARKS.map((name) => plainText(shipment[name] as string | undefined)));

export const receiverOf = ({ rates: { toLocObj } }: ConfirmedShipment): Promise<string> =>
  fingerprint([toLocObj.name, toLocObj.addLn1].map(plainText));

/** What makes a shipment another one when it changes: neither the time of its last prices, nor what its cost lines are called. */
export const contentOf = (shipment: ConfirmedShipment): object => ({
  ...shipment,
  rates: { ...shipment.rates, bkgDtm: '', rdTm: '' },
  lineNames: undefined,
});
