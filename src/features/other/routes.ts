import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const otherRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
