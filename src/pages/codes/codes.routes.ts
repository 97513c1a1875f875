import { Routes } from '@angular/router';
import { isGuest } from '@app/shared/sign-in/is-guest';

export const codesRoutes: Routes = [
  {
    path: 'forgot-password',
    canMatch: [isGuest],
    loadComponent: () => import('./forgot-password.page').then((m) => m.ForgotPasswordPage),
  },
  { path: 'reset-password-code', loadComponent: () => import('./reset-password-code.page').then((m) => m.ResetPasswordCodePage) },
  { path: 'reset-password', loadComponent: () => import('./reset-password.page').then((m) => m.ResetPasswordPage) },
  { path: 'register-etac', loadComponent: () => import('./register-etac.page').then((m) => m.RegisterEtacPage) },
  { path: 'shipment-creation-otp', loadComponent: () => import('./shipment-creation-otp.page').then((m) => m.ShipmentCreationOtpPage) },
];
