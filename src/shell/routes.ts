import { Routes } from '@angular/router';
import { accountRoutes } from '../pages/account/account.routes';
import { addressRoutes } from '../pages/address/address.routes';
import { codesRoutes } from '../pages/codes/codes.routes';
import { customsInvoiceRoutes } from '../pages/customs-invoice/customs-invoice.routes';
import { customsItemsRoutes } from '../pages/customs-items/customs-items.routes';
import { locationDrawerRoutes } from '../pages/location-drawer/location-drawer.routes';
import { notificationsRoutes } from '../pages/notifications/notifications.routes';
import { paymentRoutes } from '../pages/payment/payment.routes';
import { quoteRoutes } from '../pages/quote/quote.routes';
import { ratesRoutes } from '../pages/rates/rates.routes';
import { reviewRoutes } from '../pages/review/review.routes';
import { schedulePickupRoutes } from '../pages/schedule-pickup/schedule-pickup.routes';
import { servicePointsRoutes } from '../pages/service-points/service-points.routes';
import { shipmentCreatedRoutes } from '../pages/shipment-created/shipment-created.routes';
import { shipmentDetailsRoutes } from '../pages/shipment-details/shipment-details.routes';
import { shipmentListsRoutes } from '../pages/shipment-lists/shipment-lists.routes';
import { signInRoutes } from '../pages/sign-in/sign-in.routes';
import { supportRoutes } from '../pages/support/support.routes';
import { trackingRoutes } from '../pages/tracking/tracking.routes';
import { SCREEN_PATHS } from '../ui/navigation/screen-paths';
import { shellRoutes } from './shell.routes';

const built: Routes = [
  ...shellRoutes,
  ...accountRoutes,
  ...addressRoutes,
  ...codesRoutes,
  ...customsInvoiceRoutes,
  ...customsItemsRoutes,
  ...locationDrawerRoutes,
  ...notificationsRoutes,
  ...paymentRoutes,
  ...quoteRoutes,
  ...ratesRoutes,
  ...reviewRoutes,
  ...schedulePickupRoutes,
  ...servicePointsRoutes,
  ...shipmentCreatedRoutes,
  ...shipmentDetailsRoutes,
  ...shipmentListsRoutes,
  ...signInRoutes,
  ...supportRoutes,
  ...trackingRoutes,
];

const waiting: Routes = SCREEN_PATHS.filter((path) => !built.some((route) => route.path === path)).map((path) => ({
  path,
  data: { waiting: true },
  loadComponent: () => import('./placeholder.page').then((m) => m.PlaceholderPage),
}));

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'splash' },
  ...built,
  ...waiting,
  { path: '**', redirectTo: 'side-menu' },
];
