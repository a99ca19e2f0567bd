import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const tokenRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
