import { Routes } from '@angular/router';

export const shipmentCreatedRoutes: Routes = [
  {
    path: 'shipment-creation-dropoff',
    loadComponent: () => import('./shipment-created.page').then((m) => m.ShipmentCreationDropoffPage),
  },
  {
    path: 'shipment-creation-qrsp-drawer',
    loadComponent: () => import('./qrsp-drawer.page').then((m) => m.ShipmentCreationQrspDrawerPage),
  },
];
