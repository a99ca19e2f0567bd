import { inject } from '@angular/core';
import { CanActivateFn, Router, Routes } from '@angular/router';
import { SessionLock } from '@/core/session';
import { LoginPage } from './login-page';

/** Earlier pages stay in the browser's history: back from the cabinet must not look like a logout. */
const forStrangers: CanActivateFn = () => {
  const router = inject(Router);
  const isInside = inject(SessionLock).isUnlocked() && router.url.startsWith('/cabinet');
  return !isInside || router.parseUrl('/cabinet');
};

/** What a user sees before the cabinet opens. */
export const accountRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  // It comes with the start: fetched apart, it would keep the first screen waiting for twenty small files.
  { path: 'login', component: LoginPage, canActivate: [forStrangers] },
  {
    path: 'pincode',
    canActivate: [() => inject(SessionLock).isUnlocked() || inject(Router).parseUrl('/account')],
    loadComponent: () => import('./new-pin/set-pin-code-page').then((m) => m.SetPinCodePage),
  },
  {
    path: 'restore',
    canActivate: [forStrangers],
    loadComponent: () => import('./restore/restore-password-page').then((m) => m.RestorePasswordPage),
  },
  { path: 'register', loadComponent: () => import('./register/register-page').then((m) => m.RegisterPage) },
  { path: 'update', loadComponent: () => import('./update/update-page').then((m) => m.UpdatePage) },
];

/** How a user who has set a PIN on this phone comes in. */
export const pinCodeRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  { path: 'login', loadComponent: () => import('./pin/pin-code-page').then((m) => m.PinCodePage) },
];
