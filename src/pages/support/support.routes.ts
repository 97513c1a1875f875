import { Routes } from '@angular/router';

export const supportRoutes: Routes = [];
