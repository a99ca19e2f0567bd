import { Routes } from '@angular/router';
import { MainPage } from './main-page';

export const mainRoutes: Routes = [{ path: '', component: MainPage }];
