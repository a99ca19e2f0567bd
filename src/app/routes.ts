import { Routes } from '@angular/router';
import { cabinetGuard } from './cabinet-guard';
import { loadCabinet } from './load-cabinet';

export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'cabinet' },
  // Asked before the cabinet is loaded: strangers have no use for it.
  { path: 'cabinet', canMatch: [cabinetGuard], loadChildren: loadCabinet },
  { path: 'account', loadChildren: () => import('@/features/login/routes').then((m) => m.accountRoutes) },
  { path: 'pincode', loadChildren: () => import('@/features/login/routes').then((m) => m.pinCodeRoutes) },
  {
    path: 'offline',
    loadChildren: () => import('@/features/login/offline/routes').then((m) => m.offlineRoutes),
  },
  {
    path: 'secure-error',
    loadComponent: () => import('@/features/login/secure-error-page').then((m) => m.SecureErrorPage),
  },
  ...(DEVELOPER_TOOLS
    ? [{ path: 'kit', loadChildren: () => import('@/features/kit/routes').then((m) => m.kitRoutes) }]
    : []),
];
