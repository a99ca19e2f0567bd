import { Routes } from '@angular/router';

export const cardsRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'create' },
  {
    path: 'create',
    loadComponent: () => import('./order/card-programs-page').then((m) => m.CardProgramsPage),
  },
  { path: 'create/:id', loadComponent: () => import('./order/card-order-page').then((m) => m.CardOrderPage) },
];

/** The pages of one card, below `account/:id/card`. */
export const accountCardRoutes: Routes = [
  { path: ':cardId', pathMatch: 'full', redirectTo: ':cardId/about' },
  {
    path: ':cardId/about',
    loadComponent: () => import('./card/card-about-page').then((m) => m.CardAboutPage),
  },
  {
    path: ':cardId/requisites',
    loadComponent: () => import('./card/card-requisites-page').then((m) => m.CardRequisitesPage),
  },
  {
    path: ':cardId/claims/:type',
    loadComponent: () => import('./claims/card-claim-page').then((m) => m.CardClaimPage),
  },
  {
    path: ':cardId/limits',
    loadComponent: () => import('./limits/card-limits-page').then((m) => m.CardLimitsPage),
  },
  {
    path: ':cardId/settings',
    loadComponent: () => import('./settings/card-settings-page').then((m) => m.CardSettingsPage),
  },
];
