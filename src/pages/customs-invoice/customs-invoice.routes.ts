import { Routes } from '@angular/router';

export const customsInvoiceRoutes: Routes = [];
