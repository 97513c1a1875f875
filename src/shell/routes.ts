/*
 * Puts the routes of all pages into one table for the router. The page routes are gathered in a
 * list of their own because they are used twice: handed to shellRoutes, and spread at the top
 * level beside what that returns. The order of that list also sets the order of preloading, so
 * moving an entry changes more than the looks of the code.
 */
import { Routes } from '@angular/router';
import { accountRoutes } from '@app/pages/account/account.routes';
import { addressRoutes } from '@app/pages/address/address.routes';
import { codesRoutes } from '@app/pages/codes/codes.routes';
import { customsInvoiceRoutes } from '@app/pages/customs-invoice/customs-invoice.routes';
import { customsItemsRoutes } from '@app/pages/customs-items/customs-items.routes';
import { locationDrawerRoutes } from '@app/pages/location-drawer/location-drawer.routes';
import { notificationsRoutes } from '@app/pages/notifications/notifications.routes';
import { paymentRoutes } from '@app/pages/payment/payment.routes';
import { quoteRoutes } from '@app/pages/quote/quote.routes';
import { ratesRoutes } from '@app/pages/rates/rates.routes';
import { reviewRoutes } from '@app/pages/review/review.routes';
import { schedulePickupRoutes } from '@app/pages/schedule-pickup/schedule-pickup.routes';
import { servicePointsRoutes } from '@app/pages/service-points/service-points.routes';
import { shipmentCreatedRoutes } from '@app/pages/shipment-created/shipment-created.routes';
import { detailsDrawerRoutes } from '@app/pages/shipment-details/drawers/drawers.routes';
import { shipmentDetailsRoutes } from '@app/pages/shipment-details/shipment-details.routes';
import { shipmentListsRoutes } from '@app/pages/shipment-lists/shipment-lists.routes';
import { signInRoutes } from '@app/pages/sign-in/sign-in.routes';
import { supportRoutes } from '@app/pages/support/support.routes';
import { trackingRoutes } from '@app/pages/tracking/tracking.routes';
import { shellRoutes } from './shell.routes';

/** `GentlePreloading` fetches their code in this order, after that of the tabs: first what most people open first. */
const pages: Routes = [
  ...quoteRoutes,
  ...shipmentDetailsRoutes,
  ...accountRoutes,
  ...addressRoutes,
  ...codesRoutes,
  ...customsInvoiceRoutes,
  ...customsItemsRoutes,
  ...locationDrawerRoutes,
  ...notificationsRoutes,
  ...paymentRoutes,
  ...ratesRoutes,
  ...reviewRoutes,
  ...schedulePickupRoutes,
  ...servicePointsRoutes,
  ...shipmentCreatedRoutes,
  ...detailsDrawerRoutes,
  ...shipmentListsRoutes,
  ...signInRoutes,
  ...supportRoutes,
  ...trackingRoutes,
];

/**
 * The router takes the first route that matches, so the order counts. The empty path needs
 * pathMatch 'full', since as a prefix it would match every address and send it to 'splash'. Shell
 * routes come before the pages and win where both match. The wildcard matches whatever is left and
 * has to stay last: a route placed after it would never be reached, and an unknown address ends at
 * 'side-menu'.
 */
export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'splash' },
  ...shellRoutes(pages),
  ...pages,
  { path: '**', redirectTo: 'side-menu' },
];
