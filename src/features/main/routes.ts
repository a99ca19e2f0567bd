import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';
import { MainPage } from './main-page';

export const mainRoutes: Routes = [
  { path: '', pathMatch: 'full', component: MainPage },
  { path: 'develop', component: InDevelopmentPage },
];
