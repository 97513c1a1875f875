import { ShipmentsCategory } from '@app/core/records/shipment';

export interface ShipmentScreens {
  /** Picks the one group of shipments that a list shows; "common_all" is all of them. */
  'shipments-filter': { inputs: { shipmentsFilter: readonly ShipmentsCategory[] }; result: ShipmentsCategory };
}
