/*
 * Maps the addresses of the tracking pages to their components, whose code is loaded only when a
 * page is first opened.
 */
import { Routes } from '@angular/router';

/**
 * The router compares whole segments, so `tracking` doesn't catch `tracking-details`. Pages
 * navigate by these texts, and the details page also compares its address with one.
 */
export const trackingRoutes: Routes = [
  { path: 'home-page-new', loadComponent: () => import('./home/home-new.page').then((m) => m.HomeNewPage) },
  { path: 'home-tracking-drawer', loadComponent: () => import('./home/home-tracking-drawer.page').then((m) => m.HomeTrackingDrawerPage) },
  {
    path: 'popover-pieces-content',
    loadComponent: () => import('./home/popover-pieces-content.page').then((m) => m.PopoverPiecesContentPage),
  },
  {
    path: 'change-delivery-address',
    loadComponent: () => import('./change-delivery/change-delivery-address.page').then((m) => m.ChangeDeliveryAddressPage),
  },
  { path: 'tracking', loadComponent: () => import('./tracking.page').then((m) => m.TrackingPage) },
  { path: 'tracking-details', loadComponent: () => import('./tracking-details.page').then((m) => m.TrackingDetailsPage) },
];
