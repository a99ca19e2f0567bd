import { Routes } from '@angular/router';

const editPage = () => import('./writing/mail-message-edit-page').then((m) => m.MailMessageEditPage);

export const mailRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'list/inbox' },
  { path: 'list', pathMatch: 'full', redirectTo: 'list/inbox' },
  { path: 'list/:type', loadComponent: () => import('./lists/mail-list-page').then((m) => m.MailListPage) },
  { path: ':type/create', loadComponent: editPage },
  { path: ':type/:id/:mode', loadComponent: editPage },
  {
    path: ':type/:id',
    loadComponent: () => import('./reading/mail-message-view-page').then((m) => m.MailMessageViewPage),
  },
];
