import type { CreatedShipment } from './created-shipments.ts';
import type { Parcel } from './parcels.ts';

/** A shipment in one person's lists. */
export interface ListedShipment {
  readonly _id: string;
  /** Inbound or outbound. */
  readonly direction: 'I' | 'O';
  /** None as long as the shipment has no waybill. */
  parcel?: Parcel;
  /** All that the app sent when it created the shipment. */
  readonly created?: CreatedShipment;
  readStatus: 'Y' | 'N';
}
