import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const creditsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
