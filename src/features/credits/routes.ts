import { Routes } from '@angular/router';

const creditPages = () => import('@/products/credits');
const tranchePage = () => import('./tranche/credit-tranche-claim-page').then((m) => m.CreditTrancheClaimPage);
const successPage = () => import('./claims/credit-success-page').then((m) => m.CreditSuccessPage);

export const creditsRoutes: Routes = [
  {
    path: 'create',
    loadComponent: () => import('./request/credit-product-list-page').then((m) => m.CreditProductListPage),
  },
  {
    path: 'create/:id',
    loadComponent: () => import('./request/credit-request-page').then((m) => m.CreditRequestPage),
  },
  {
    path: 'success/:type/:id',
    loadComponent: successPage,
  },
  { path: 'claim/tranche/repeat/:repeatId', loadComponent: tranchePage },
  {
    path: 'details-line/:id',
    loadComponent: () => import('./line/credit-line-page').then((m) => m.CreditLinePage),
  },
  {
    path: 'details-line/:id/about',
    loadComponent: () => import('./line/credit-line-about-page').then((m) => m.CreditLineAboutPage),
  },
  {
    path: 'details-line/:id/tranches',
    loadComponent: () => import('./line/credit-line-tranches-page').then((m) => m.CreditLineTranchesPage),
  },
  { path: ':creditId', loadComponent: () => creditPages().then((m) => m.CreditPage) },
  { path: ':creditId/info', loadComponent: () => creditPages().then((m) => m.CreditAboutPage) },
  { path: ':creditId/schedule', loadComponent: () => creditPages().then((m) => m.CreditSchedulePage) },
  {
    path: ':creditId/requisites',
    loadComponent: () => import('./credit-requisites-page').then((m) => m.CreditRequisitesPage),
  },
  { path: ':id/claim/tranche', loadComponent: tranchePage },
  {
    path: ':id/claim/early/:type',
    // What is sent is told by the next page alone, so the form doesn't open without it.
    loadComponent: async () =>
      (await Promise.all([import('./early-repayment/credit-early-claim-page'), successPage()]))[0]
        .CreditEarlyClaimPage,
  },
];
