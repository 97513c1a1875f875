/*
 * Maps three paths to their pages, each fetched by a dynamic import only when its route is first
 * needed.
 */
import { Routes } from '@angular/router';

export const shipmentListsRoutes: Routes = [
  { path: 'to-me', loadComponent: () => import('./to-me.page').then((m) => m.ToMePage) },
  { path: 'from-me', loadComponent: () => import('./from-me.page').then((m) => m.FromMePage) },
  { path: 'shipments-filter', loadComponent: () => import('./shipments-filter.page').then((m) => m.ShipmentsFilterPage) },
];
