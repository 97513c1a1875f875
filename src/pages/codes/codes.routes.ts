import { Routes } from '@angular/router';

export const codesRoutes: Routes = [];
