/*
 * Maps the paths of the notification pages and drawers to their components, each loaded by a
 * dynamic import when its route is first needed.
 */
import { Routes } from '@angular/router';

/**
 * Paths are matched by whole segments, so 'invora' doesn't catch 'invora-login', whatever their
 * order.
 */
export const notificationsRoutes: Routes = [
  { path: 'notification-center', loadComponent: () => import('./centre/notification-center.page').then((m) => m.NotificationCenterPage) },
  { path: 'announcement-detail', loadComponent: () => import('./centre/announcement-detail.page').then((m) => m.AnnouncementDetailPage) },
  {
    path: 'notification-details',
    loadComponent: () => import('./centre/notification-details.page').then((m) => m.NotificationDetailsPage),
  },
  { path: 'invora', loadComponent: () => import('./billing/invora.page').then((m) => m.InvoraPage) },
  { path: 'invora-login', loadComponent: () => import('./billing/invora-login.page').then((m) => m.InvoraLoginPage) },
  {
    path: 'invora-invalid-signin',
    loadComponent: () => import('./billing/invora-invalid-signin.page').then((m) => m.InvoraInvalidSignInPage),
  },
  { path: 'info-alert-drawer', loadComponent: () => import('./info-alert-drawer.page').then((m) => m.InfoAlertDrawerPage) },
  {
    path: 'notification-permission-drawer',
    // The drawer passes this same path to Overlays.close(), as the info alert drawer does with its
    // own.
    loadComponent: () => import('./notification-permission-drawer.page').then((m) => m.NotificationPermissionDrawerPage),
  },
];
