import { ShipmentAttachment } from './attachment';
import { Shipment } from './shipment';
import { ShipmentCreation } from './shipment-creation';

/** An entry of the backend's outbound list: a tracked shipment and, when the app created it, all that it was created with. */
export interface FromMeShipmentCreation extends Partial<Omit<Shipment, keyof ShipmentCreation>>, Partial<Omit<ShipmentCreation, ReadOnly>> {
  shipmentAttachments?: ShipmentAttachment[];
  userAttachments?: UserAttachment[];
  /** When this phone has created it, in milliseconds; the backend's entries have none. */
  changedAt?: number;
}

/** What `ShipmentCreation` tells otherwise, or adds when it is read. */
type ReadOnly =
  'shipmentCreationDate' | 'shipmentAttachment' | 'invoiceAttachments' | 'userAttachments' | 'shipmentStatusId' | 'dropOffDatePassed';

/** A signature or company logo. */
export interface UserAttachment {
  type: string;
  fileName: string;
  mimeType: string;
  /** The content in Base64. */
  attachment: string;
  name?: string;
  title?: string;
}
