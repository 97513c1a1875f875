import { Routes } from '@angular/router';

export const shipmentCreatedRoutes: Routes = [];
