/*
 * Maps addresses to pages, the first match winning. Login and PIN routes come with the start; the
 * cabinet, the offline pages and the error page are fetched when first visited. The guard decides
 * before `loadCabinet` runs.
 */
import { Routes } from '@angular/router';
import { accountRoutes, pinCodeRoutes } from '@/features/login/routes';
import { cabinetGuard } from './cabinet-guard';
import { loadCabinet } from './load-cabinet';

/**
 * Without `pathMatch: 'full'` the empty path would be a prefix of every address and redirect them
 * all.
 */
export const routes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'cabinet' },
  // Asked before the cabinet is loaded: strangers have no use for it.
  { path: 'cabinet', canMatch: [cabinetGuard], loadChildren: loadCabinet },
  { path: 'account', children: accountRoutes },
  { path: 'pincode', children: pinCodeRoutes },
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
