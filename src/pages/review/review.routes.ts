import { Routes } from '@angular/router';

export const reviewRoutes: Routes = [
  { path: 'shipment-addon', loadComponent: () => import('./add-ons/shipment-addon.page').then((m) => m.ShipmentAddonPage) },
  {
    path: 'shipment-creation-reviewshipment',
    loadComponent: () => import('./review/review-shipment.page').then((m) => m.ShipmentCreationReviewShipmentPage),
  },
  {
    path: 'shipment-creation-print-popover',
    loadComponent: () => import('./review/print-popover.page').then((m) => m.ShipmentCreationPrintPopoverPage),
  },
];
