import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const currencyControlRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
