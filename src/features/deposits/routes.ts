import { Routes } from '@angular/router';

const successPage = () =>
  import('./opening/deposit-create-success-page').then((m) => m.DepositCreateSuccessPage);

export const depositsRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'list' },
  {
    path: 'list',
    loadComponent: () => import('./catalogue/deposit-list-page').then((m) => m.DepositListPage),
  },
  {
    path: 'list/filter',
    loadComponent: () => import('./catalogue/deposit-filter-page').then((m) => m.DepositFilterPage),
  },
  {
    path: 'create/:id',
    // What is sent is told by the next page alone, so the form doesn't open without it.
    loadComponent: async () =>
      (await Promise.all([import('./opening/deposit-create-page'), successPage()]))[0].DepositCreatePage,
  },
  {
    path: 'create/:id/success/:docId',
    loadComponent: successPage,
  },
  { path: ':id', loadComponent: () => import('./held/deposit-page').then((m) => m.DepositPage) },
  {
    path: ':id/requisites',
    loadComponent: () => import('./held/deposit-requisites-page').then((m) => m.DepositRequisitesPage),
  },
  {
    path: ':id/about',
    loadComponent: () => import('./held/deposit-about-page').then((m) => m.DepositAboutPage),
  },
];
