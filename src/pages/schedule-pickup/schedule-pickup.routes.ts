import { Routes } from '@angular/router';
import { forUsers } from '@app/ui/navigation/for-users';

export const schedulePickupRoutes: Routes = [
  {
    path: 'schedule-pickup-completed',
    loadComponent: () => import('./booking/schedule-pickup-completed.page').then((m) => m.SchedulePickupCompletedPage),
  },
  {
    path: 'schedule-pickup-summary',
    loadComponent: () => import('./booking/schedule-pickup-summary.page').then((m) => m.SchedulePickupSummaryPage),
  },
  { path: 'schedule-pickup-dtm', loadComponent: () => import('./details/schedule-pickup-dtm.page').then((m) => m.SchedulePickupDtmPage) },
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
    path: 'schedule-pickup-account-drawer',
    loadComponent: () => import('./entry/schedule-pickup-account-drawer.page').then((m) => m.SchedulePickupAccountDrawerPage),
  },
  {
    path: 'schedule-pickup-account',
    loadComponent: () => import('./entry/schedule-pickup-account.page').then((m) => m.SchedulePickupAccountPage),
  },
  {
    path: 'schedule-pickup-details',
    loadComponent: () => import('./history/schedule-pickup-details.page').then((m) => m.SchedulePickupDetailsPage),
  },
  forUsers({
    path: 'schedule-pickup-history-list',
    loadComponent: () => import('./history/schedule-pickup-history-list.page').then((m) => m.SchedulePickupHistoryListPage),
  }),
  {
    path: 'shipments-pickup-filter',
    loadComponent: () => import('./history/shipments-pickup-filter.page').then((m) => m.ShipmentsPickupFilterPage),
  },
  {
    path: 'shipment-creation-pickupdropoff',
    loadComponent: () =>
      import('./pickup-or-drop-off/shipment-creation-pickupdropoff.page').then((m) => m.ShipmentCreationPickupDropOffPage),
  },
];
