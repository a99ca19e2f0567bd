import { Route, Routes } from '@angular/router';
import { ContragentType } from '@/documents';
import { PaymentsPage } from './payments-page';

/** The tab. */
export const paymentsRoutes: Routes = [{ path: '', component: PaymentsPage }];

const rubPage = () => import('./rub-payment-page').then((m) => m.RubPaymentPage);
const budgetPage = () => import('./budget-payment-page').then((m) => m.BudgetPaymentPage);
const ownAccountsPage = () => import('./own-accounts-transfer-page').then((m) => m.OwnAccountsTransferPage);
const currencyPage = () => import('./currency-payment-page').then((m) => m.CurrencyPaymentPage);

/** The pages on which payments are made. */
export const operationsRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'payment-order-rub' },
  {
    path: 'payment-order/info/:docId',
    loadComponent: () => import('./rub-payment-info-page').then((m) => m.RubPaymentInfoPage),
    data: { breadcrumb: 'Информация о переводе' },
  },
  ...formRoutes(
    'payment-order-rub',
    rubPage,
    ['Рублевый платёж', 'Повтор операции', 'Редактирование операции'],
    ContragentType.UL,
  ),
  {
    path: 'payment-order-rub/opposite/:transactionId',
    loadComponent: rubPage,
    data: { breadcrumb: 'Платеж контрагенту', contragent: ContragentType.UL },
  },
  ...payeeRoutes('payment-order-rub-contragent', rubPage, 'Рублевый платёж', ContragentType.UL),
  ...formRoutes(
    'payment-order-budget/nalog',
    budgetPage,
    ['Бюджетный/Налоговый', 'Повтор операции'],
    ContragentType.NALOG,
  ),
  ...payeeRoutes(
    'payment-order-budget/nalog/contragent',
    budgetPage,
    'Бюджетный/Налоговый',
    ContragentType.NALOG,
  ),
  ...formRoutes(
    'payment-order-budget/tamozh',
    budgetPage,
    ['Таможенный', 'Повтор операции'],
    ContragentType.TAMOZH,
  ),
  ...payeeRoutes('payment-order-budget/tamozh/contragent', budgetPage, 'Таможенный', ContragentType.TAMOZH),
  {
    path: 'payment-order-budget',
    children: [{ path: '**', redirectTo: '/cabinet/operations/payment-order-budget/nalog' }],
  },
  ...formRoutes('my-accounts', ownAccountsPage, ['Между своими счетами']),
  ...formRoutes('payment-order-curr', currencyPage, [
    'Валютный платеж',
    'Повтор валютного перевода',
    'Редактирование валютного перевода',
  ]),
  {
    path: 'payment-order-curr/opposite/:transactionId',
    loadComponent: currencyPage,
    data: { breadcrumb: 'Перевод на основе документа' },
  },
  {
    path: 'payment-order-curr/info/:docId',
    loadComponent: () => import('./currency-payment-info-page').then((m) => m.CurrencyPaymentInfoPage),
    data: { breadcrumb: 'Информация о валютном переводе' },
  },
  { path: '**', redirectTo: '/cabinet/payments' },
];

/** A new document, and one that is made from a template, a copy or a change of another. */
function formRoutes(
  path: string,
  loadComponent: Route['loadComponent'],
  [breadcrumb, repeat = breadcrumb, update = repeat]: [create: string, repeat?: string, update?: string],
  contragent?: ContragentType,
): Routes {
  return [
    { path, loadComponent, data: { breadcrumb, contragent } },
    { path: `${path}/template/:templateId`, loadComponent, data: { breadcrumb, contragent } },
    { path: `${path}/repeat/:docId`, loadComponent, data: { breadcrumb: repeat, contragent } },
    {
      path: `${path}/update/:docId`,
      loadComponent,
      data: { breadcrumb: update, contragent, editMode: true },
    },
  ];
}

/** A payment to somebody of the directory: to one of their accounts, or to the one that is chosen in the form. */
function payeeRoutes(
  path: string,
  loadComponent: Route['loadComponent'],
  breadcrumb: string,
  contragent: ContragentType,
): Routes {
  const data = { breadcrumb, contragent };
  return [`${path}/:contragentId`, `${path}/:contragentId/:accId`].map((address) => ({
    path: address,
    loadComponent,
    data,
  }));
}
