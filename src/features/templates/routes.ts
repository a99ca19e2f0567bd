import { Route, Routes } from '@angular/router';
import { ContragentType } from '@/documents';
import { ownPageGuard } from './details/own-page-guard';
import { TemplateListPage } from './list/template-list-page';

const orderPage = () => import('./create/template-create-order-page').then((m) => m.TemplateCreateOrderPage);
const selfPage = () => import('./create/template-create-self-page').then((m) => m.TemplateCreateSelfPage);
const successPage = () => import('./create/template-success-page').then((m) => m.TemplateSuccessPage);

const fromDocument = 'Шаблон на основе документа';

export const templatesRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'list' },
  { path: 'list', component: TemplateListPage, data: { type: 'temp' } },

  { path: 'details/:id', pathMatch: 'full', redirectTo: 'details/:id/pay' },
  {
    path: 'details/:id/pay',
    canActivate: [ownPageGuard],
    loadComponent: () => import('./details/template-pay-page').then((m) => m.TemplatePayPage),
  },
  {
    path: 'details/:id/edit',
    loadComponent: () => import('./details/template-edit-page').then((m) => m.TemplateEditPage),
    data: { breadcrumb: 'Редактирование шаблона' },
  },
  {
    path: 'details/:id/history',
    loadComponent: () => import('./details/template-history-page').then((m) => m.TemplateHistoryPage),
    data: { breadcrumb: 'История' },
  },
  { path: 'pay-success/:docId', loadComponent: successPage, data: { breadcrumb: 'Информация о переводе' } },

  {
    path: 'create',
    loadComponent: () => import('./create/template-create-menu-page').then((m) => m.TemplateCreateMenuPage),
    data: { breadcrumb: 'Создание шаблона' },
  },
  ...createRoutes('payment-order-rub', orderPage, ['Рублевый платёж', fromDocument], ContragentType.UL),
  ...createRoutes(
    'payment-order-budget/nalog',
    orderPage,
    ['Бюджетный/Налоговый', fromDocument],
    ContragentType.NALOG,
  ),
  ...createRoutes(
    'payment-order-budget/tamozh',
    orderPage,
    ['Таможенный', fromDocument],
    ContragentType.TAMOZH,
  ),
  {
    path: 'create/payment-order-budget',
    children: [{ path: '**', redirectTo: '/cabinet/template/create/payment-order-budget/nalog' }],
  },
  ...createRoutes('my-accounts', selfPage, ['Между своими счетами']),
  {
    path: 'create/payment-order/success/:templateId',
    loadComponent: successPage,
    data: { breadcrumb: 'Информация о шаблоне' },
  },
  {
    path: 'create/payment-order/success/:templateId/:docId',
    loadComponent: successPage,
    data: { breadcrumb: 'Информация о переводе' },
  },

  { path: 'autopay', pathMatch: 'full', redirectTo: 'autopay/list' },
  { path: 'autopay/list', component: TemplateListPage, data: { breadcrumb: 'Автоплатежи', type: 'regular' } },
  {
    path: 'autopay/create/:id',
    loadComponent: () => import('./plan/autopay-edit-page').then((m) => m.AutopayEditPage),
    data: { breadcrumb: 'Создание автоплатежа' },
  },
  { path: '**', redirectTo: 'list' },
];

/** An empty form, and one that is filled like a document. */
function createRoutes(
  path: string,
  loadComponent: Route['loadComponent'],
  [breadcrumb, filled = breadcrumb]: [empty: string, filled?: string],
  contragent?: ContragentType,
): Routes {
  return [
    { path: `create/${path}`, loadComponent, data: { breadcrumb, contragent } },
    { path: `create/${path}/:docId`, loadComponent, data: { breadcrumb: filled, contragent } },
  ];
}
