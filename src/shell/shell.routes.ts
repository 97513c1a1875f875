import { Routes } from '@angular/router';

/** The app's parts for those who build with them; a release leaves them out. */
const gallery: Routes = ngDevMode
  ? [{ path: 'gallery', loadComponent: () => import('../ui/gallery/gallery.page').then((m) => m.GalleryPage) }]
  : [];

export const shellRoutes: Routes = [{ path: 'dashboard', pathMatch: 'full', redirectTo: 'side-menu/dashboard' }, ...gallery];
