import { Routes } from '@angular/router';

export const ratesRoutes: Routes = [];
