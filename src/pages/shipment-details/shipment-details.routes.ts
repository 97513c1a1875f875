/*
 * Gives the shipment creation page a route that imports it lazily.
 */
import { Routes } from '@angular/router';

export const shipmentDetailsRoutes: Routes = [
  { path: 'shipment-creation', loadComponent: () => import('./shipment-creation.page').then((m) => m.ShipmentCreationPage) },
];
