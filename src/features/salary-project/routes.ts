import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const salaryProjectRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
