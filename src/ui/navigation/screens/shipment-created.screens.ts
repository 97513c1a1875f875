export interface ShipmentCreatedScreens {
  /** Explains which service points print a label from a QR code. */
  'shipment-creation-qrsp-drawer': { inputs: { maxDistance: string | number; weightUOM?: 'km' | 'mi' }; result: undefined };
}
