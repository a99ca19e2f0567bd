import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const depositsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
