import { Routes } from '@angular/router';

export const accountRoutes: Routes = [
  { path: 'country-drawer', loadComponent: () => import('./country-drawer.page').then((m) => m.CountryDrawerPage) },
  { path: 'language-drawer', loadComponent: () => import('./language-drawer.page').then((m) => m.LanguageDrawerPage) },
];
