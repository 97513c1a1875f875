import { Routes } from '@angular/router';

export const shipmentListsRoutes: Routes = [];
