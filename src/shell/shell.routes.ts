import { Routes } from '@angular/router';
import { sideMenuRoutes } from './side-menu/side-menu.routes';
import { SplashPage } from './start-up/splash.page';

/** The app's parts for those who build with them; a release leaves them out. */
const gallery: Routes = ngDevMode
  ? [{ path: 'gallery', loadComponent: () => import('@app/ui/gallery/gallery.page').then((m) => m.GalleryPage) }]
  : [];

export const shellRoutes = (others: Routes): Routes => [
  { path: 'splash', component: SplashPage },
  {
    path: 'server-maintenance',
    loadComponent: () => import('./start-up/server-maintenance.page').then((m) => m.ServerMaintenancePage),
  },
  { path: 'sync-data', loadComponent: () => import('./sync-data/sync-data.page').then((m) => m.SyncDataPage) },
  {
    path: 'terms-and-condition',
    loadComponent: () => import('./terms/terms-and-condition.page').then((m) => m.TermsAndConditionPage),
  },
  { path: 'calendar-drawer', loadComponent: () => import('@app/ui/parts/calendar-drawer.page').then((m) => m.CalendarDrawerPage) },
  ...sideMenuRoutes(others),
  ...gallery,
];
