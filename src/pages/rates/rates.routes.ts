import { Routes } from '@angular/router';

export const ratesRoutes: Routes = [
  { path: 'quotes-details', loadComponent: () => import('./quote-results/quotes-details.page').then((m) => m.QuotesDetailsPage) },
  { path: 'promo-code-drawer', loadComponent: () => import('./promo-code/promo-code-drawer.page').then((m) => m.PromoCodeDrawerPage) },
  {
    path: 'shipment-quote-details',
    loadComponent: () => import('./shipment-options/shipment-quote-details.page').then((m) => m.ShipmentQuoteDetailsPage),
  },
];
