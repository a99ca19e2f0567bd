import { Routes } from '@angular/router';

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'account' },
  { path: 'account', loadComponent: () => import('@/features/login/start-page').then((m) => m.StartPage) },
  { path: 'cabinet', loadChildren: () => import('./cabinet-routes').then((m) => m.cabinetRoutes) },
  ...(DEVELOPER_TOOLS
    ? [{ path: 'kit', loadChildren: () => import('@/features/kit/routes').then((m) => m.kitRoutes) }]
    : []),
];
