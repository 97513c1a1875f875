import { Failure } from '@app/core/failure';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';
import { isSameText } from '@app/services/backend/sent';
import { ConfirmedShipment } from './requests/confirmed-shipment';
import { CreateShipmentRequest } from './requests/create-shipment-request';

/** A request to create a shipment that got no usable answer: the shipment may exist or not. */
export class Unanswered extends Failure {
  constructor(
    code: string,
    readonly shipment: ConfirmedShipment,
    readonly request: CreateShipmentRequest,
  ) {
    super(code);
  }
}

/** The outbound list has no transaction ids, so a request is known by the minute in which it was made, and by what it sends where. */
const MARKS = ['type', 'shipmentManifestationDate', 'shipmentManifestationTime', 'receiver', 'receiverAddress1', 'productCode'] as const;

export function isCreatedBy(request: CreateShipmentRequest, listed: FromMeShipmentCreation): boolean {
  return MARKS.every((name) => isSameText(String(request[name]), listed[name]));
}
