import { Routes } from '@angular/router';

const formPage = () => import('./payment-request-page').then((m) => m.PaymentRequestPage);
const breadcrumb = 'Платёжное требование';

/** No menu leads to a new request: it is reached by its address. */
export const paymentRequestsRoutes: Routes = [
  { path: '', loadComponent: formPage, data: { breadcrumb } },
  { path: 'update/:docId', loadComponent: formPage, data: { breadcrumb, editMode: true } },
  {
    path: 'info/:docId',
    loadComponent: () => import('./payment-request-info-page').then((m) => m.PaymentRequestInfoPage),
    data: { breadcrumb: 'Информация о платежном требовании' },
  },
];
