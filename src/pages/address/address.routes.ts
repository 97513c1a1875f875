/*
 * Maps the paths of the address pages and drawers to their components. Each loadComponent holds a
 * dynamic import, so the code of a page is loaded when its route is first needed and not at the
 * start of the app. Only my-address goes through forUsers.
 */
import { Routes } from '@angular/router';
import { forUsers } from '@app/ui/navigation/for-users';

/**
 * MyAddressPage opens its drawers by names equal to these paths, such as
 * 'selected-address-popover', so renaming a path calls for a look at the drawer calls.
 */
export const addressRoutes: Routes = [
  { path: 'add-address-new', loadComponent: () => import('./form/add-address-new.page').then((m) => m.AddAddressNewPage) },
  { path: 'address-info-drawer', loadComponent: () => import('./drawers/address-info-drawer.page').then((m) => m.AddressInfoDrawerPage) },
  {
    path: 'address-settings-drawer',
    loadComponent: () => import('./drawers/address-settings-drawer.page').then((m) => m.AddressSettingsDrawerPage),
  },
  { path: 'business-contact', loadComponent: () => import('./drawers/business-contact.page').then((m) => m.BusinessContactPage) },
  { path: 'phone-type-drawer', loadComponent: () => import('./drawers/phone-type-drawer.page').then((m) => m.PhoneTypeDrawerPage) },
  {
    path: 'shipment-taxdocumentype-drawer',
    loadComponent: () => import('./drawers/shipment-taxdocumentype-drawer.page').then((m) => m.ShipmentTaxdocumentypeDrawerPage),
  },
  forUsers({ path: 'my-address', loadComponent: () => import('./book/my-address.page').then((m) => m.MyAddressPage) }),
  {
    path: 'selected-address-popover',
    loadComponent: () => import('./book/selected-address-popover.page').then((m) => m.SelectedAddressPopoverPage),
  },
  {
    path: 'favourite-address-filter',
    loadComponent: () => import('./book/favourite-address-filter.page').then((m) => m.FavouriteAddressFilterPage),
  },
];
