import { Route, Routes } from '@angular/router';

/** A form's three addresses: for a new document, for editing a saved one and for a copy of it. */
function formRoutes(
  path: string,
  breadcrumb: string,
  loadComponent: Route['loadComponent'],
  newPath = path,
): Routes {
  return [
    { path: newPath, loadComponent, data: { breadcrumb } },
    {
      path: `${path}/update/:orderId`,
      loadComponent,
      data: { breadcrumb: `${breadcrumb} - редактирование`, mode: 'update' },
    },
    { path: `${path}/repeat/:orderId`, loadComponent, data: { breadcrumb, mode: 'repeat' } },
  ];
}

export const currencyControlRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'documents' },
  {
    path: 'documents',
    loadComponent: () =>
      import('./currency-control-documents-page').then((m) => m.CurrencyControlDocumentsPage),
  },
  ...formRoutes('transit', 'Распоряжение на списание средств', () =>
    import('./transit/transit-pay-order-page').then((m) => m.TransitPayOrderPage),
  ),
  ...formRoutes('create/:mode', 'Новый контракт', () =>
    import('./registration/contract-create-page').then((m) => m.ContractCreatePage),
  ),
  ...formRoutes('close', 'Снятие с учета контракта', () =>
    import('./deregistration/contract-close-page').then((m) => m.ContractClosePage),
  ),
  ...formRoutes('renew', 'Изменение контракта', () =>
    import('./change/contract-renew-page').then((m) => m.ContractRenewPage),
  ),
  { path: 'curr', pathMatch: 'full', redirectTo: 'curr/new' },
  ...formRoutes(
    'curr',
    'Сведения о валютных операциях',
    () => import('./operations/currency-operations-info-page').then((m) => m.CurrencyOperationsInfoPage),
    'curr/new',
  ),
  { path: 'conf', pathMatch: 'full', redirectTo: 'conf/new' },
  ...formRoutes(
    'conf',
    'Справка о подтверждающих документах',
    () => import('./confirming-documents/confirming-documents-page').then((m) => m.ConfirmingDocumentsPage),
    'conf/new',
  ),
];
