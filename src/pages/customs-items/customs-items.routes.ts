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
];
