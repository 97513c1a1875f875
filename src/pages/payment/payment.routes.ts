import { Routes } from '@angular/router';

export const paymentRoutes: Routes = [];
