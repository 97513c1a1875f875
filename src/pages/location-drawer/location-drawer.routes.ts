import { Routes } from '@angular/router';

export const locationDrawerRoutes: Routes = [];
