import { Routes } from '@angular/router';

export const customsInvoiceRoutes: Routes = [
  {
    path: 'shipment-creation-invoice-popover',
    loadComponent: () => import('./drawers/shipment-creation-invoice-popover.page').then((m) => m.ShipmentCreationInvoicePopoverPage),
  },
];
