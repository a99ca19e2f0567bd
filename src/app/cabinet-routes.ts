import { Route, Routes, UrlSegment } from '@angular/router';
import { mainRoutes } from '@/features/main/routes';
import { CabinetLayoutPage } from '@/ui/shell';
import { loadRestOfCabinet } from './late-services';

type LoadRoutes = () => Promise<Routes>;

/** The features whose first page is a tab beside the main page. */
const tabs: Record<string, LoadRoutes> = {
  payments: () => import('@/features/payments/routes').then((m) => m.paymentsRoutes),
  documents: () => import('@/features/documents/routes').then((m) => m.documentsRoutes),
  other: () => import('@/features/other/routes').then((m) => m.otherRoutes),
};

/** Features whose pages lie below the address of another one; they are asked first. */
const guests: Record<string, LoadRoutes> = {
  'account/:id/card': () => import('@/features/cards/routes').then((m) => m.accountCardRoutes),
  'documents/pay-control': () => import('@/features/pay-control/routes').then((m) => m.transactionRoutes),
  'operations/payment-request': () =>
    import('@/features/payment-requests/routes').then((m) => m.paymentRequestsRoutes),
  'settings/pay-control': () => import('@/features/pay-control/routes').then((m) => m.keyRoutes),
  'settings/notifications': () => import('@/features/sms-informing/routes').then((m) => m.smsInformingRoutes),
  'settings/token': () => import('@/features/token/routes').then((m) => m.tokenRoutes),
};

/** The features that are neither tabs nor guests below another one's address. */
const features: Record<string, LoadRoutes> = {
  operations: () => import('@/features/payments/routes').then((m) => m.operationsRoutes),
  settings: () => import('@/features/settings/routes').then((m) => m.settingsRoutes),
  'salary-project': () => import('@/features/salary-project/routes').then((m) => m.salaryProjectRoutes),
  offices: () => import('@/features/offices/routes').then((m) => m.officesRoutes),
  account: () => import('@/features/accounts/routes').then((m) => m.accountsRoutes),
  deposit: () => import('@/features/deposits/routes').then((m) => m.depositsRoutes),
  credit: () => import('@/features/credits/routes').then((m) => m.creditsRoutes),
  mail: () => import('@/features/mail/routes').then((m) => m.mailRoutes),
  push: () => import('@/features/push/routes').then((m) => m.pushRoutes),
  contragents: () => import('@/features/contragents/routes').then((m) => m.contragentsRoutes),
  template: () => import('@/features/templates/routes').then((m) => m.templatesRoutes),
  'currency-control': () => import('@/features/currency-control/routes').then((m) => m.currencyControlRoutes),
  statement: () => import('@/features/statement/routes').then((m) => m.statementRoutes),
  'currency-exchange': () =>
    import('@/features/currency-exchange/routes').then((m) => m.currencyExchangeRoutes),
  'create-product': () => import('@/features/create-product/routes').then((m) => m.createProductRoutes),
  cards: () => import('@/features/cards/routes').then((m) => m.cardsRoutes),
  claims: () => import('@/features/claims/routes').then((m) => m.claimsRoutes),
  acquiring: () => import('@/features/acquiring/routes').then((m) => m.acquiringRoutes),
  webchat: () => import('@/features/chat/routes').then((m) => m.chatRoutes),
  ...(DEVELOPER_TOOLS && {
    kit: () => import('./cabinet-kit').then((m) => m.cabinetKitRoutes),
    'sample-document': () => import('@/features/sample-document/routes').then((m) => m.sampleDocumentRoutes),
  }),
};

/** The addresses below /cabinet. Each feature is loaded when the first of its pages opens. */
export const cabinetRoutes: Routes = [
  {
    path: '',
    component: CabinetLayoutPage,
    children: [
      { path: '', pathMatch: 'full', redirectTo: 'main' },
      { matcher: exactly('main'), children: mainRoutes },
      ...Object.entries(tabs).map(([path, load]): Route => ({
        matcher: exactly(path),
        loadChildren: withServices(load),
      })),
    ],
  },
  { path: 'main', children: mainRoutes },
  ...Object.entries({ ...guests, ...tabs, ...features }).map(([path, load]): Route => ({
    path,
    loadChildren: withServices(load),
  })),
];

function withServices(load: LoadRoutes): LoadRoutes {
  return async () => (await Promise.all([load(), loadRestOfCabinet()]))[0];
}

/** Matches a tab's own address and none below it: those pages lie over the tabs. */
function exactly(path: string): Route['matcher'] {
  return (segments: UrlSegment[]) =>
    segments.length === 1 && segments[0].path === path ? { consumed: segments } : null;
}
