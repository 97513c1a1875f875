import { Routes } from '@angular/router';

export const servicePointsRoutes: Routes = [];
