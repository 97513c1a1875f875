import { Routes } from '@angular/router';

export const reviewRoutes: Routes = [
  { path: 'shipment-addon', loadComponent: () => import('./add-ons/shipment-addon.page').then((m) => m.ShipmentAddonPage) },
];
