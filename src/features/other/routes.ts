/*
 * Opens the feature's menu page at its root and a placeholder page under main/develop.
 */
import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';
import { OtherPageComponent } from './other-page';

export const otherRoutes: Routes = [
  { path: '', pathMatch: 'full', component: OtherPageComponent },
  { path: 'main/develop', component: InDevelopmentPage },
];
