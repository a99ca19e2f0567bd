import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const claimsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
