/*
 * Maps the addresses under an account to pages, each imported only when its route is opened. The
 * overdraft pages are taken from the credits of the products, so they are the same components
 * under an account's address.
 */
import { Routes } from '@angular/router';

/**
 * Shared by the three overdraft routes; a dynamic import is cached, so repeated calls get the same
 * module.
 */
const credits = () => import('@/products/credits');

/** The pages of an account. Those of its cards belong to the cards. */
export const accountsRoutes: Routes = [
  { path: ':id', loadComponent: () => import('./account/account-page').then((m) => m.AccountPage) },
  {
    path: ':id/cards',
    loadComponent: () => import('./account/account-cards-page').then((m) => m.AccountCardsPage),
  },
  {
    path: ':id/requisites',
    loadComponent: () => import('./requisites/account-requisites-page').then((m) => m.AccountRequisitesPage),
  },
  {
    path: ':id/stays',
    loadComponent: () => import('./restrictions/account-stays-page').then((m) => m.AccountStaysPage),
  },
  {
    path: ':id/stay-info',
    loadComponent: () => import('./restrictions/account-stay-info-page').then((m) => m.AccountStayInfoPage),
  },
  {
    path: ':id/detail/:stayId',
    loadComponent: () =>
      import('./restrictions/card-index-document-page').then((m) => m.CardIndexDocumentPage),
  },
  {
    path: ':id/overdraft/:creditId',
    data: { overdraft: true },
    // Only this route carries the `overdraft` flag in its data; the info and schedule routes go
    // without it.
    loadComponent: () => credits().then((m) => m.CreditPage),
  },
  { path: ':id/overdraft/:creditId/info', loadComponent: () => credits().then((m) => m.CreditAboutPage) },
  {
    path: ':id/overdraft/:creditId/schedule',
    loadComponent: () => credits().then((m) => m.CreditSchedulePage),
  },
];
