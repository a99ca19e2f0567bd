import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const contragentsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
