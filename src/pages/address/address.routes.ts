import { Routes } from '@angular/router';

export const addressRoutes: Routes = [];
