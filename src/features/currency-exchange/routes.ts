import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const currencyExchangeRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
