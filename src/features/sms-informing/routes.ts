import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const smsInformingRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
