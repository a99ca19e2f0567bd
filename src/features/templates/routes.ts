import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const templatesRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
