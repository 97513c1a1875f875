import { Routes } from '@angular/router';

export const supportRoutes: Routes = [
  { path: 'chat', loadComponent: () => import('./chat/chat.page').then((m) => m.ChatPage) },
  { path: 'chat-button', loadComponent: () => import('./chat/chat-button.page').then((m) => m.ChatButtonPage) },
  {
    path: 'chat-out-of-working-hour',
    loadComponent: () => import('./chat/chat-out-of-working-hour.page').then((m) => m.ChatOutOfWorkingHourPage),
  },
  { path: 'contactus', loadComponent: () => import('./contact/contactus.page').then((m) => m.ContactusPage) },
  { path: 'legal', loadComponent: () => import('./legal/legal.page').then((m) => m.LegalPage) },
];
