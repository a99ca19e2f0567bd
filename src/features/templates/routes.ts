import { Route, Routes } from '@angular/router';
import { ContragentType } from '@/documents';
import { TemplateListPage } from './list/template-list-page';

const orderPage = () => import('./create/template-create-order-page').then((m) => m.TemplateCreateOrderPage);
const selfPage = () => import('./create/template-create-self-page').then((m) => m.TemplateCreateSelfPage);
const successPage = () => import('./create/template-success-page').then((m) => m.TemplateSuccessPage);

export const templatesRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'list' },
  { path: 'list', component: TemplateListPage, data: { type: 'temp' } },

  { path: 'details/:id', pathMatch: 'full', redirectTo: 'details/:id/pay' },
  {
    path: 'details/:id/pay',
    loadComponent: () => import('./details/template-pay-page').then((m) => m.TemplatePayPage),
  },
  {
    path: 'details/:id/edit',
    loadComponent: () => import('./details/template-edit-page').then((m) => m.TemplateEditPage),
  },
  {
    path: 'details/:id/history',
    loadComponent: () => import('./details/template-history-page').then((m) => m.TemplateHistoryPage),
  },
  { path: 'pay-success/:docId', loadComponent: successPage },

  {
    path: 'create',
    loadComponent: () => import('./create/template-create-menu-page').then((m) => m.TemplateCreateMenuPage),
  },
  ...createRoutes('payment-order-rub', orderPage, ContragentType.UL),
  ...createRoutes('payment-order-budget/nalog', orderPage, ContragentType.NALOG),
  ...createRoutes('payment-order-budget/tamozh', orderPage, ContragentType.TAMOZH),
  {
    path: 'create/payment-order-budget',
    children: [{ path: '**', redirectTo: '/cabinet/template/create/payment-order-budget/nalog' }],
  },
  ...createRoutes('my-accounts', selfPage),
  { path: 'create/payment-order/success/:templateId', loadComponent: successPage },
  { path: 'create/payment-order/success/:templateId/:docId', loadComponent: successPage },

  { path: 'autopay', pathMatch: 'full', redirectTo: 'autopay/list' },
  { path: 'autopay/list', component: TemplateListPage, data: { type: 'regular' } },
  {
    path: 'autopay/create/:id',
    loadComponent: () => import('./plan/autopay-edit-page').then((m) => m.AutopayEditPage),
  },
  { path: '**', redirectTo: 'list' },
];

/** An empty form, and one that is filled like a document. */
function createRoutes(
  path: string,
  loadComponent: Route['loadComponent'],
  contragent?: ContragentType,
): Routes {
  return [`create/${path}`, `create/${path}/:docId`].map((full) => ({
    path: full,
    loadComponent,
    data: { contragent },
  }));
}
