import { Routes } from '@angular/router';

export const schedulePickupRoutes: Routes = [
  {
    path: 'schedule-pickup-from-drawer',
    loadComponent: () => import('./drawers/schedule-pickup-from-drawer.page').then((m) => m.SchedulePickupFromDrawerPage),
  },
  {
    path: 'schedule-pickup-time-picker-drawer',
    loadComponent: () => import('./drawers/schedule-pickup-time-picker-drawer.page').then((m) => m.SchedulePickupTimePickerDrawerPage),
  },
  {
    path: 'shipment-creation-pickup-info-drawer',
    loadComponent: () => import('./drawers/shipment-creation-pickup-info-drawer.page').then((m) => m.ShipmentCreationPickupInfoDrawerPage),
  },
  {
    path: 'shipment-creation-pickup-tsa-drawer',
    loadComponent: () => import('./drawers/shipment-creation-pickup-tsa-drawer.page').then((m) => m.ShipmentCreationPickupTsaDrawerPage),
  },
  {
    path: 'shipment-creation-pickupdropoff',
    loadComponent: () =>
      import('./pickup-or-drop-off/shipment-creation-pickupdropoff.page').then((m) => m.ShipmentCreationPickupDropOffPage),
  },
];
