import { inject } from '@angular/core';
import { Route, Router, Routes } from '@angular/router';
import { ScreenPath } from '@app/ui/navigation/screens';

/** A page of another area, shown inside one of ours: as its area's own route names it. */
function page(path: ScreenPath): Route {
  return { path, loadComponent: () => inject(Router).config.find((route) => route.path === path)!.loadComponent!() };
}

/** On a wide screen the other pages stand beside the menu, too. A phone does without these routes: the router goes through all there are. */
export const sideMenuRoutes = (others: Routes): Routes => [
  { path: 'dashboard', pathMatch: 'full', redirectTo: 'side-menu/dashboard' },
  {
    path: 'side-menu',
    loadComponent: () => import('./side-menu.page').then((m) => m.SideMenuPage),
    children: [
      {
        path: 'dashboard',
        loadComponent: () => import('../dashboard/dashboard.page').then((m) => m.DashboardPage),
        children: [
          page('home-page-new'),
          page('to-me'),
          page('from-me'),
          page('service-point-locator'),
          { path: '', pathMatch: 'full', redirectTo: 'home-page-new' },
        ],
      },
      page('tracking'),
      { path: 'beside', loadChildren: () => others.map(({ path, canMatch }) => ({ ...page(path as ScreenPath), canMatch })) },
      { path: '', pathMatch: 'full', redirectTo: 'dashboard' },
    ],
  },
];
