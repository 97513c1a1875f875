import { Routes } from '@angular/router';

export const signInRoutes: Routes = [
  {
    path: 'registration-captcha',
    loadComponent: () => import('./captcha/registration-captcha.page').then((m) => m.RegistrationCaptchaPage),
  },
];
