import { Routes } from '@angular/router';

export const detailsDrawerRoutes: Routes = [
  {
    path: 'walk-click-flow-popover',
    loadComponent: () => import('./walk-click-flow-popover.page').then((m) => m.WalkClickFlowPopoverPage),
  },
  { path: 'click-flow-popover', loadComponent: () => import('./click-flow-popover.page').then((m) => m.ClickFlowPopoverPage) },
  { path: 'walk-flow-popover', loadComponent: () => import('./walk-flow-popover.page').then((m) => m.WalkFlowPopoverPage) },
  {
    path: 'item-description-drawer',
    loadComponent: () => import('./item-description-drawer.page').then((m) => m.ItemDescriptionDrawerPage),
  },
  { path: 'shipment-purpose', loadComponent: () => import('./shipment-purpose.page').then((m) => m.ShipmentPurposePage) },
  {
    path: 'insurance-liability-drawer',
    loadComponent: () => import('./insurance-liability-drawer.page').then((m) => m.InsuranceLiabilityDrawerPage),
  },
  {
    path: 'shipment-creation-insurance-key-facts-drawer',
    loadComponent: () =>
      import('./shipment-creation-insurance-key-facts-drawer.page').then((m) => m.ShipmentCreationInsuranceKeyFactsDrawerPage),
  },
  {
    path: 'shipment-type-info-drawer',
    loadComponent: () => import('./shipment-type-info-drawer.page').then((m) => m.ShipmentTypeInfoDrawerPage),
  },
  {
    path: 'shipment-export-import-info-drawer',
    loadComponent: () => import('./shipment-export-import-info-drawer.page').then((m) => m.ShipmentExportImportInfoDrawerPage),
  },
  {
    path: 'shipment-prohibited-drawer',
    loadComponent: () => import('./shipment-prohibited-drawer.page').then((m) => m.ShipmentProhibitedDrawerPage),
  },
];
