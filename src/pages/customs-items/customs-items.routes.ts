import { Routes } from '@angular/router';

export const customsItemsRoutes: Routes = [];
