import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const chatRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
