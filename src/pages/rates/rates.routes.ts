import { Routes } from '@angular/router';

export const ratesRoutes: Routes = [
  { path: 'promo-code-drawer', loadComponent: () => import('./promo-code/promo-code-drawer.page').then((m) => m.PromoCodeDrawerPage) },
];
