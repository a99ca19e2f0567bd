import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const createProductRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
