import { Routes } from '@angular/router';

export const settingsRoutes: Routes = [
  { path: '', pathMatch: 'full', loadComponent: () => import('./settings-page').then((m) => m.SettingsPage) },
  { path: 'login', loadComponent: () => import('./change-login-page').then((m) => m.ChangeLoginPage) },
  {
    path: 'password',
    loadComponent: () => import('./change-password-page').then((m) => m.ChangePasswordPage),
  },
];
