import { Route, Routes, UrlSegment } from '@angular/router';
import { CabinetLayoutPage, InDevelopmentPage } from '@/ui/shell';

type LoadRoutes = () => Promise<Routes>;

/** Until a feature is built, all its addresses say so. */
const toBeBuilt: LoadRoutes = () => Promise.resolve([{ path: '**', component: InDevelopmentPage }]);

/** The features whose first page is a tab. */
const tabs: Record<string, LoadRoutes> = {
  main: () => import('@/features/main/routes').then((m) => m.mainRoutes),
  payments: () => import('@/features/payments/routes').then((m) => m.paymentsRoutes),
  documents: () => import('@/features/documents/routes').then((m) => m.documentsRoutes),
  other: toBeBuilt,
};

/** The other features: `mail: () => import('@/features/mail/routes').then((m) => m.mailRoutes)` */
const features: Record<string, LoadRoutes> = {
  operations: () => import('@/features/payments/routes').then((m) => m.operationsRoutes),
  settings: () => import('@/features/settings/routes').then((m) => m.settingsRoutes),
  'salary-project': toBeBuilt,
  offices: toBeBuilt,
  account: toBeBuilt,
  deposit: toBeBuilt,
  credit: toBeBuilt,
  mail: toBeBuilt,
  push: toBeBuilt,
  contragents: toBeBuilt,
  template: toBeBuilt,
  'currency-control': toBeBuilt,
  statement: () => import('@/features/statement/routes').then((m) => m.statementRoutes),
  'currency-exchange': toBeBuilt,
  'create-product': toBeBuilt,
  cards: toBeBuilt,
  claims: toBeBuilt,
  acquiring: toBeBuilt,
  webchat: toBeBuilt,
  ...(DEVELOPER_TOOLS && {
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
      ...Object.entries(tabs).map(([path, loadChildren]): Route => ({
        matcher: exactly(path),
        loadChildren,
      })),
    ],
  },
  {
    path: 'documents/pay-control',
    loadChildren: () => import('@/features/pay-control/routes').then((m) => m.transactionRoutes),
  },
  {
    path: 'settings/pay-control',
    loadChildren: () => import('@/features/pay-control/routes').then((m) => m.keyRoutes),
  },
  ...Object.entries({ ...tabs, ...features }).map(([path, loadChildren]): Route => ({ path, loadChildren })),
];

/** Matches a tab's own address and none below it: those pages lie over the tabs. */
function exactly(path: string): Route['matcher'] {
  return (segments: UrlSegment[]) =>
    segments.length === 1 && segments[0].path === path ? { consumed: segments } : null;
}
