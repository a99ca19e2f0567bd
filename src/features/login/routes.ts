import { Routes } from '@angular/router';

/** What a user sees before the cabinet opens. */
export const accountRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  { path: 'login', loadComponent: () => import('./login-page').then((m) => m.LoginPage) },
];

/** How a user who has set a PIN on this phone comes in. */
export const pinCodeRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'login' },
  { path: 'login', loadComponent: () => import('./pin/pin-code-page').then((m) => m.PinCodePage) },
];
