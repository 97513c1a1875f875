export interface CustomsScreens {
  'shipment-creation-ship-item-drawer': { result: undefined };
  'shipment-creation-mrn-item-drawer': { result: undefined };
}
