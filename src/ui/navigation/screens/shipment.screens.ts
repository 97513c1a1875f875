import { RebuiltShipment } from '@app/core/created-shipment/created-shipment';

/** The steps of a shipment, in their order. */
export interface ShipmentScreens {
  'shipment-creation': { inputs: { shipmentDropOff: boolean; shipmentOnline: boolean } };
  'shipment-creation-reviewshipment': { inputs: RebuiltShipment & { fromDropOff: boolean; fromFromMe: boolean; fromZorbin: boolean } };
  'shipment-creation-dropoff': { inputs: object };
}
