import { inject } from '@angular/core';
import { CanActivateFn, Router, Routes } from '@angular/router';
import { catchError, map, of } from 'rxjs';
import { UserCredentialsService } from '@/core/session';
import { OfflineLock } from './offline-lock';

const hasPin: CanActivateFn = () => {
  const login = inject(Router).parseUrl('/account');
  return inject(UserCredentialsService)
    .get()
    .pipe(
      map((credentials) => !!credentials?.pin || login),
      catchError(() => of(login)),
    );
};

/** How a user confirms with PayControl where there is no connection. */
export const offlineRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'pincode' },
  {
    path: 'pincode',
    canActivate: [hasPin],
    loadComponent: () => import('./offline-pin-page').then((m) => m.OfflinePinPage),
  },
  {
    path: 'pay-control',
    canActivate: [() => inject(OfflineLock).isOpen || inject(Router).parseUrl('/offline/pincode')],
    loadComponent: () => import('./offline-pay-control-page').then((m) => m.OfflinePayControlPage),
  },
];
