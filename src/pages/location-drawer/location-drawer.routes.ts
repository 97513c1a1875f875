/*
 * Leads two paths to their pages, each loaded by a dynamic import once its route is needed.
 */
import { Routes } from '@angular/router';

export const locationDrawerRoutes: Routes = [
  { path: 'shippingcountrydrawer', loadComponent: () => import('./shippingcountrydrawer.page').then((m) => m.ShippingcountrydrawerPage) },
  { path: 'lanealert-popover', loadComponent: () => import('./lane-alert-popover.page').then((m) => m.LaneAlertPopoverPage) },
];
