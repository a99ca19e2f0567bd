import { Routes } from '@angular/router';
import { CreateProductPage } from './create-product-page';

export const createProductRoutes: Routes = [{ path: '', pathMatch: 'full', component: CreateProductPage }];
