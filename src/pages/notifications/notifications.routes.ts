import { Routes } from '@angular/router';

export const notificationsRoutes: Routes = [
  { path: 'info-alert-drawer', loadComponent: () => import('./info-alert-drawer.page').then((m) => m.InfoAlertDrawerPage) },
  {
    path: 'notification-permission-drawer',
    loadComponent: () => import('./notification-permission-drawer.page').then((m) => m.NotificationPermissionDrawerPage),
  },
];
