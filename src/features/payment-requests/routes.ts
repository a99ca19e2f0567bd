import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const paymentRequestsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
