/*
 * Lists the routes of signing in and registering, each of which loads its page only when it is
 * needed. The first group is meant for guests and gets its guard in one place, where the exported
 * list is put together.
 */
import { Routes } from '@angular/router';
import { isGuest } from '@app/shared/sign-in/is-guest';

/**
 * A route added here is guarded by isGuest without further ado; one added straight to signInRoutes
 * is not.
 */
const forGuests: Routes = [
  { path: 'login', loadComponent: () => import('./login/login.page').then((m) => m.LoginPage) },
  { path: 'signup-info', loadComponent: () => import('./sign-up/signup-info.page').then((m) => m.SignupInfoPage) },
  {
    path: 'terms-country-specific',
    loadComponent: () => import('./sign-up/terms-country-specific.page').then((m) => m.TermsCountrySpecificPage),
  },
  {
    path: 'registration-personal-info',
    loadComponent: () => import('./registration/registration-personal-info.page').then((m) => m.RegistrationPersonalInfoPage),
  },
  {
    path: 'registration-verify',
    loadComponent: () => import('./registration/registration-verify.page').then((m) => m.RegistrationVerifyPage),
  },
  {
    path: 'registration-complete',
    loadComponent: () => import('./registration/registration-complete.page').then((m) => m.RegistrationCompletePage),
  },
];

/**
 * The guard goes onto copies of the routes. With canMatch, a route that is refused counts as not
 * matching, so the router looks further down its list and doesn't load the page.
 */
export const signInRoutes: Routes = [
  ...forGuests.map((route) => ({ ...route, canMatch: [isGuest] })),
  { path: 'sign-in-again', loadComponent: () => import('./login/sign-in-again.page').then((m) => m.SignInAgainPage) },
  { path: 'not-loggedin-popover', loadComponent: () => import('./login/not-loggedin-popover.page').then((m) => m.NotLoggedinPopoverPage) },
  {
    path: 'registration-fingerprint',
    loadComponent: () => import('./sign-up/registration-fingerprint.page').then((m) => m.RegistrationFingerprintPage),
  },
  {
    path: 'registration-captcha',
    loadComponent: () => import('./captcha/registration-captcha.page').then((m) => m.RegistrationCaptchaPage),
  },
  { path: 'register-email', loadComponent: () => import('./registration/register-email.page').then((m) => m.RegisterEmailPage) },
];
