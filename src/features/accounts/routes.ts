import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const accountsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
