import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const officesRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
