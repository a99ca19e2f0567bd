import { Routes } from '@angular/router';
import { SettingsNotificationsConnectedPage } from './connected-page';
import { SettingsNotificationsCreateClaimsPage } from './create-claims-page';

export const smsInformingRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'connected' },
  {
    path: 'connected',
    component: SettingsNotificationsConnectedPage,
    data: { breadcrumb: 'Заявка на открытие банковского' },
  },
  {
    path: 'create-claims',
    component: SettingsNotificationsCreateClaimsPage,
    data: { breadcrumb: 'Подключить СМС-информирование' },
  },
];
