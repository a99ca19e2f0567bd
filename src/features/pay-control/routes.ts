import { Routes } from '@angular/router';

/** What waits for the user's word. */
export const transactionRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('./transactions-page').then((m) => m.PayControlTransactionsPage),
  },
  { path: ':id', loadComponent: () => import('./transaction-page').then((m) => m.PayControlTransactionPage) },
];

/** The key itself, among the settings. */
export const keyRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'info' },
  { path: 'info', loadComponent: () => import('./info-page').then((m) => m.PayControlInfoPage) },
  { path: 'about/:id', loadComponent: () => import('./about-page').then((m) => m.PayControlAboutPage) },
];
