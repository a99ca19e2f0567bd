import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const settingsRoutes: Routes = [
  { path: 'login', loadComponent: () => import('./change-login-page').then((m) => m.ChangeLoginPage) },
  {
    path: 'password',
    loadComponent: () => import('./change-password-page').then((m) => m.ChangePasswordPage),
  },
  { path: '**', component: InDevelopmentPage },
];
