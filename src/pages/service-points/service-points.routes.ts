import { Routes } from '@angular/router';

export const servicePointsRoutes: Routes = [
  {
    path: 'locationaccess-popover',
    loadComponent: () => import('./location-access-popover.page').then((m) => m.LocationAccessPopoverPage),
  },
  {
    path: 'locationaccess-skip-popover',
    loadComponent: () => import('./location-access-skip-popover.page').then((m) => m.LocationAccessSkipPopoverPage),
  },
];
