import { Route, Routes } from '@angular/router';
import { ContragentType } from '@/documents';
import { InDevelopmentPage } from '@/ui/shell';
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
  },
  ...formRoutes('payment-order-rub', rubPage, ContragentType.UL),
  {
    path: 'payment-order-rub/opposite/:transactionId',
    loadComponent: rubPage,
    data: { contragent: ContragentType.UL },
  },
  {
    path: 'payment-order-rub-contragent/:contragentId/:accId',
    loadComponent: rubPage,
    data: { contragent: ContragentType.UL },
  },
  ...formRoutes('payment-order-budget/nalog', budgetPage, ContragentType.NALOG),
  {
    path: 'payment-order-budget/nalog/contragent/:contragentId/:accId',
    loadComponent: budgetPage,
    data: { contragent: ContragentType.NALOG },
  },
  ...formRoutes('payment-order-budget/tamozh', budgetPage, ContragentType.TAMOZH),
  {
    path: 'payment-order-budget',
    children: [{ path: '**', redirectTo: '/cabinet/operations/payment-order-budget/nalog' }],
  },
  ...formRoutes('my-accounts', ownAccountsPage),
  ...formRoutes('payment-order-curr', currencyPage),
  { path: 'payment-order-curr/opposite/:transactionId', loadComponent: currencyPage },
  {
    path: 'payment-order-curr/info/:docId',
    loadComponent: () => import('./currency-payment-info-page').then((m) => m.CurrencyPaymentInfoPage),
  },
  { path: '**', component: InDevelopmentPage },
];

/** A new document, and one that is made from a template, a copy or a change of another. */
function formRoutes(
  path: string,
  loadComponent: Route['loadComponent'],
  contragent?: ContragentType,
): Routes {
  return [
    { path, loadComponent, data: { contragent } },
    { path: `${path}/template/:templateId`, loadComponent, data: { contragent } },
    { path: `${path}/repeat/:docId`, loadComponent, data: { contragent } },
    { path: `${path}/update/:docId`, loadComponent, data: { contragent, editMode: true } },
  ];
}
