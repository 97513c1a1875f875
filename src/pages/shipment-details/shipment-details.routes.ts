import { Routes } from '@angular/router';

export const shipmentDetailsRoutes: Routes = [];
