import { Routes } from '@angular/router';

export const schedulePickupRoutes: Routes = [];
