import { Routes } from '@angular/router';

export const servicePointsRoutes: Routes = [
  {
    path: 'service-point-locator',
    loadComponent: () => import('./locator/service-point-locator.page').then((m) => m.ServicePointLocatorPage),
  },
  {
    path: 'shipment-creation-findservicepoint',
    loadComponent: () => import('./locator/shipment-creation-findservicepoint.page').then((m) => m.ShipmentCreationFindservicepointPage),
  },
  {
    path: 'select-service-point-drawer',
    loadComponent: () => import('./list/select-service-point-drawer.page').then((m) => m.SelectServicePointDrawerPage),
  },
  { path: 'service-point-filter', loadComponent: () => import('./list/service-point-filter.page').then((m) => m.ServicePointFilterPage) },
  { path: 'map-widget', loadComponent: () => import('./maps/map-widget.page').then((m) => m.MapWidgetPage) },
  { path: 'new-map', loadComponent: () => import('./maps/new-map.page').then((m) => m.NewMapPage) },
  {
    path: 'locationaccess-popover',
    loadComponent: () => import('./location-access-popover.page').then((m) => m.LocationAccessPopoverPage),
  },
  {
    path: 'locationaccess-skip-popover',
    loadComponent: () => import('./location-access-skip-popover.page').then((m) => m.LocationAccessSkipPopoverPage),
  },
];
