/*
 * Maps the paths of the payment pages and drawers to their components. Each component is imported
 * only when its route is first needed, and the class is then picked from the module by its
 * exported name, so renaming a class means changing its entry here.
 */
import { Routes } from '@angular/router';

export const paymentRoutes: Routes = [
  { path: 'describe-payment', loadComponent: () => import('./who-pays/describe-payment.page').then((m) => m.DescribePaymentPage) },
  {
    path: 'account-selection-drawer',
    loadComponent: () => import('./who-pays/account-selection-drawer.page').then((m) => m.AccountSelectionDrawerPage),
  },
  {
    path: 'duties-and-taxes-list',
    loadComponent: () => import('./who-pays/duties-and-taxes-list.page').then((m) => m.DutiesAndTaxesListPage),
  },
  {
    path: 'duties-and-taxes-info-drawer',
    loadComponent: () => import('./who-pays/duties-and-taxes-info-drawer.page').then((m) => m.DutiesAndTaxesInfoDrawerPage),
  },
  {
    path: 'shipment-creation-costsummary',
    // The page takes its offer from the navigator under this same name, so the two strings should
    // change together.
    loadComponent: () => import('./cost-summary/cost-summary.page').then((m) => m.ShipmentCreationCostsummaryPage),
  },
  {
    path: 'shipment-creation-payment-category-drawer',
    // PaymentChoice opens the drawer by this name and the drawer closes itself by it.
    loadComponent: () => import('./cost-summary/payment-category-drawer.page').then((m) => m.ShipmentCreationPaymentCategoryDrawerPage),
  },
  {
    path: 'shipment-creation-payment-info-drawer',
    // Also the name used for opening and closing this drawer.
    loadComponent: () => import('./cost-summary/payment-info-drawer.page').then((m) => m.ShipmentCreationPaymentInfoDrawerPage),
  },
  {
    path: 'shipment-creation-payment-gateway',
    loadComponent: () => import('./submission/payment-gateway.page').then((m) => m.ShipmentCreationPaymentGatewayPage),
  },
  {
    path: 'shipment-creation-payment-timeout',
    loadComponent: () => import('./submission/payment-timeout.page').then((m) => m.ShipmentCreationPaymentTimeoutPage),
  },
];
