import { Routes } from '@angular/router';

export const customsItemsRoutes: Routes = [
  {
    path: 'shipment-creation-ship-item-drawer',
    loadComponent: () => import('./items/shipment-creation-ship-item-drawer.page').then((m) => m.ShipmentCreationShipItemDrawerPage),
  },
  {
    path: 'shipment-creation-commodity-code-drawer',
    loadComponent: () =>
      import('./items/shipment-creation-commodity-code-drawer.page').then((m) => m.ShipmentCreationCommodityCodeDrawerPage),
  },
  {
    path: 'shipment-creation-ship-item-unit-drawer',
    loadComponent: () =>
      import('./items/shipment-creation-ship-item-unit-drawer.page').then((m) => m.ShipmentCreationShipItemUnitDrawerPage),
  },
  {
    path: 'shipment-creation-ship-item-info-drawer',
    loadComponent: () =>
      import('./items/shipment-creation-ship-item-info-drawer.page').then((m) => m.ShipmentCreationShipItemInfoDrawerPage),
  },
  {
    path: 'shipment-creation-print-additional-mrn',
    loadComponent: () =>
      import('./declarations/shipment-creation-print-additional-mrn.page').then((m) => m.ShipmentCreationPrintAdditionalMRNPage),
  },
  {
    path: 'shipment-creation-mrn-item-drawer',
    loadComponent: () => import('./declarations/shipment-creation-mrn-item-drawer.page').then((m) => m.ShipmentCreationMRNItemDrawerPage),
  },
  {
    path: 'shipment-creation-mrn-cp-drawer',
    loadComponent: () => import('./declarations/shipment-creation-mrn-cp-drawer.page').then((m) => m.ShipmentCreationMRNCPDrawerPage),
  },
  {
    path: 'shipment-creation-mrn-info-drawer',
    loadComponent: () => import('./declarations/shipment-creation-mrn-info-drawer.page').then((m) => m.ShipmentCreationMRNInfoDrawerPage),
  },
];
