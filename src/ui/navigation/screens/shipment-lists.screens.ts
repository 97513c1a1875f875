import { ShipmentsCategory } from '@app/core/records/shipment';

export interface ShipmentListsScreens {
  /** The dashboard's tabs of incoming and outgoing shipments. */
  'to-me': { inputs: undefined };
  'from-me': { inputs: undefined };

  /** Picks the one group of shipments that a list shows; "common_all" is all of them. */
  'shipments-filter': { inputs: { shipmentsFilter: readonly ShipmentsCategory[] }; result: ShipmentsCategory };
}
