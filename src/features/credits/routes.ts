import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

const creditPages = () => import('@/products/credits');

export const creditsRoutes: Routes = [
  { path: 'create', component: InDevelopmentPage },
  { path: ':creditId', loadComponent: () => creditPages().then((m) => m.CreditPage) },
  { path: ':creditId/info', loadComponent: () => creditPages().then((m) => m.CreditAboutPage) },
  { path: ':creditId/schedule', loadComponent: () => creditPages().then((m) => m.CreditSchedulePage) },
  { path: '**', component: InDevelopmentPage },
];
