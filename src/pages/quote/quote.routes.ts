import { Routes } from '@angular/router';

export const quoteRoutes: Routes = [
  { path: 'getaquote', loadComponent: () => import('./form/getaquote.page').then((m) => m.GetaquotePage) },
  { path: 'packagesdrawer', loadComponent: () => import('./drawers/packagesdrawer.page').then((m) => m.PackagesdrawerPage) },
  { path: 'currencies-drawer', loadComponent: () => import('./drawers/currencies-drawer.page').then((m) => m.CurrenciesDrawerPage) },
  { path: 'express-acc-drawer', loadComponent: () => import('./drawers/express-acc-drawer.page').then((m) => m.ExpressAccDrawerPage) },
  {
    path: 'shipment-creation-emergency-info-drawer',
    loadComponent: () =>
      import('./drawers/shipment-creation-emergency-info-drawer.page').then((m) => m.ShipmentCreationEmergencyInfoDrawerPage),
  },
];
