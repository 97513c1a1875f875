/*
 * Builds the route table of the account pages. The first list is passed through forUsers route by
 * route, while the routes added after it stand as they are, and among those edit-email alone
 * brings a guard of its own. A page therefore gets its access rule from the list it is put in.
 * Each page is loaded by a dynamic import when its route is needed, not with the table.
 */
import { inject } from '@angular/core';
import { Routes } from '@angular/router';
import { Globals } from '@app/core/globals/globals';
import { OpenRegistration } from '@app/services/account/open-registration';
import { forUsers } from '@app/ui/navigation/for-users';

/**
 * Not exported: these routes leave this module only through accountRoutes, after forUsers has
 * handled them.
 */
const pagesOfAnAccount: Routes = [
  { path: 'new-settings', loadComponent: () => import('./settings/new-settings.page').then((m) => m.NewSettingsPage) },
  { path: 'edit-name', loadComponent: () => import('./profile/edit-name.page').then((m) => m.EditNamePage) },
  { path: 'edit-mobileno', loadComponent: () => import('./profile/edit-mobileno.page').then((m) => m.EditMobilenoPage) },
  { path: 'edit-password', loadComponent: () => import('./profile/edit-password.page').then((m) => m.EditPasswordPage) },
  {
    path: 'digital-custom-invoices',
    // The page is a named export, so "then" picks the class out of the loaded module. Whoever
    // renames or moves the class must change this line too.
    loadComponent: () => import('./invoice-pictures/digital-custom-invoices.page').then((m) => m.DigitalCustomInvoicesPage),
  },
  { path: 'comm-preference', loadComponent: () => import('./notifications/comm-preference.page').then((m) => m.CommPreferencePage) },
  { path: 'express-account', loadComponent: () => import('./customer-accounts/express-account.page').then((m) => m.ExpressAccountPage) },
  {
    path: 'account-delivery-preference',
    loadComponent: () => import('./delivery/account-delivery-preference.page').then((m) => m.AccountDeliveryPreferencePage),
  },
  { path: 'delete-account', loadComponent: () => import('./deletion/delete-account.page').then((m) => m.DeleteAccountPage) },
];

/** Also of an account that still waits for its address to be confirmed; any other guest comes home, as from the pages of an account. */
const hasEmailAddress = () => !inject(Globals).isGuest() || !!inject(OpenRegistration).current();

/**
 * Here map also hands forUsers the index and the list, so an optional second parameter added to
 * forUsers would receive the index.
 */
export const accountRoutes: Routes = [
  ...pagesOfAnAccount.map(forUsers),
  { path: 'account-updated', loadComponent: () => import('./deletion/account-updated.page').then((m) => m.AccountUpdatedPage) },
  {
    path: 'edit-email',
    canMatch: [hasEmailAddress],
    // The canMatch guard runs before this import. When it gives false, the router skips the route
    // as if it weren't there and tries the later ones, so the page isn't loaded. The router calls
    // the guard in an injection context, which is why it may use inject.
    loadComponent: () => import('./profile/edit-email.page').then((m) => m.EditEmailPage),
  },
  {
    path: 'comm-preference-drawer',
    loadComponent: () => import('./notifications/comm-preference-drawer.page').then((m) => m.CommPreferenceDrawerPage),
  },
  { path: 'exp-info-drawer', loadComponent: () => import('./customer-accounts/exp-info-drawer.page').then((m) => m.ExpInfoDrawerPage) },
  {
    path: 'account-delivery-preference-info',
    loadComponent: () => import('./delivery/account-delivery-preference-info.page').then((m) => m.AccountDeliveryPreferenceInfoPage),
  },
  { path: 'country-drawer', loadComponent: () => import('./country-drawer.page').then((m) => m.CountryDrawerPage) },
  { path: 'language-drawer', loadComponent: () => import('./language-drawer.page').then((m) => m.LanguageDrawerPage) },
];
