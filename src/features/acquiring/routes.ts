/*
 * Lays out the acquiring section: the landing page, three ways into one request form, and the
 * success page. The form routes share one set of options, so a new, a repeated and an edited
 * request end in the same places.
 */
import { Routes } from '@angular/router';
import { ConnectOptions, connectRoute } from '@/requests';
import { AcquiringLayoutPage } from './acquiring-layout-page';
import { AcquiringSuccessPage } from './acquiring-success-page';

const acquiring: ConnectOptions = {
  requestTypeCode: 'reqAQR',
  title: 'Подключить эквайринг',
  requestName: 'Заявление на подключение Эквайринга',
  cancelText: 'Отменить',
  // A request that isn't sent waits in the list, where it can be signed and sent.
  nextPage: (id, { result }) =>
    result === 'sent' ? `/cabinet/acquiring/success/${id}` : '/cabinet/acquiring',
};

/**
 * Parameter names are case-sensitive: the success page reads `id`, while the form routes use `Id`.
 * Only the update route sets a mode.
 */
export const acquiringRoutes: Routes = [
  { path: '', pathMatch: 'full', component: AcquiringLayoutPage },
  connectRoute('connection', acquiring, { breadcrumb: 'Подключение эквайринга' }),
  connectRoute('connection/repeat/:Id', acquiring, { breadcrumb: 'Подключение эквайринга' }),
  connectRoute('connection/update/:Id', acquiring, { breadcrumb: 'Подключение эквайринга', mode: 'update' }),
  { path: 'success/:id', component: AcquiringSuccessPage, data: { breadcrumb: 'Информация о заявке' } },
];
