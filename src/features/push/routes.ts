import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const pushRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
