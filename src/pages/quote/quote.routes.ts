import { Routes } from '@angular/router';

export const quoteRoutes: Routes = [];
