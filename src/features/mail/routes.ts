import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const mailRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
