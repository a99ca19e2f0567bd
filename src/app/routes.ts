import { Routes } from '@angular/router';

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'account' },
  { path: 'account', loadComponent: () => import('@/features/login/start-page').then((m) => m.StartPage) },
  ...(DEVELOPER_TOOLS
    ? [{ path: 'kit', loadChildren: () => import('@/features/kit/routes').then((m) => m.kitRoutes) }]
    : []),
];
