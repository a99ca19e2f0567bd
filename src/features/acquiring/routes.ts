import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const acquiringRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
