import { Routes } from '@angular/router';

const editPage = () => import('./edit/contragent-edit-page').then((m) => m.ContragentEditPage);

export const contragentsRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'list' },
  {
    path: 'list',
    loadComponent: () => import('./list/contragent-list-page').then((m) => m.ContragentListPage),
    data: { breadcrumb: 'Контрагенты' },
  },
  { path: 'add', loadComponent: editPage, data: { breadcrumb: 'Новый контрагент' } },
  { path: ':id', pathMatch: 'full', redirectTo: ':id/detail' },
  { path: ':id/edit', loadComponent: editPage, data: { breadcrumb: 'Редактирование контрагента' } },
  {
    path: ':id/detail',
    loadComponent: () => import('./details/contragent-detail-page').then((m) => m.ContragentDetailPage),
  },
  {
    path: ':id/about',
    loadComponent: () => import('./details/contragent-accounts-page').then((m) => m.ContragentAccountsPage),
  },
  {
    path: ':id/history',
    loadComponent: () => import('./details/contragent-history-page').then((m) => m.ContragentHistoryPage),
  },
];
