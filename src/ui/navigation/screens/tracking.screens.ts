import { Shipment } from '../../../core/records/shipment';

export interface TrackingScreens {
  /** Where a shipment is. A row of a list is handed over whole, anybody else names the number. */
  'tracking-details': {
    inputs: Partial<Shipment> & {
      /** A waybill number or the id of a piece, as typed, scanned or listed. */
      airWayBill: string;
      fromModule?: 'TO-ME' | 'FROM-ME';
    };
  };
}
