/*
 * Maps the paths of the customs invoice and its drawers to their pages, each of which is fetched
 * by a dynamic import when its route is first needed.
 */
import { Routes } from '@angular/router';

/**
 * Angular compares whole segments and minds upper and lower case, so 'shipment-creation-invoice'
 * doesn't catch its '-popover' sibling, and the capitals in the UKIMS path count. With no wildcard
 * or repeated path, the order is free.
 */
export const customsInvoiceRoutes: Routes = [
  {
    path: 'shipment-creation-invoice',
    // The import yields the module, from which the class is picked by name; renaming a page class
    // means changing it here too.
    loadComponent: () => import('./shipment-creation-invoice.page').then((m) => m.ShipmentCreationInvoicePage),
  },
  {
    path: 'shipment-creation-invoice-popover',
    loadComponent: () => import('./drawers/shipment-creation-invoice-popover.page').then((m) => m.ShipmentCreationInvoicePopoverPage),
  },
  {
    path: 'shipment-creation-declared-value-popover',
    loadComponent: () =>
      import('./drawers/shipment-creation-declared-value-popover.page').then((m) => m.ShipmentCreationDeclaredValuePopoverPage),
  },
  {
    path: 'tax-payment-info-drawer',
    loadComponent: () => import('./drawers/tax-payment-info-drawer.page').then((m) => m.TaxPaymentInfoDrawerPage),
  },
  { path: 'UKIMS-number-info-drawer', loadComponent: () => import('./drawers/ukims-info-drawer.page').then((m) => m.UKIMSInfoDrawerPage) },
  {
    path: 'shipment-creation-digitalsignature-info-drawer',
    loadComponent: () =>
      import('./drawers/shipment-creation-digitalsignature-info-drawer.page').then((m) => m.ShipmentCreationDigitalsignatureInfoDrawerPage),
  },
  {
    path: 'shipment-creation-info-addcustominv',
    loadComponent: () => import('./drawers/shipment-creation-info-addcustominv.page').then((m) => m.ShipmentCreationInfoAddcustominvPage),
  },
];
