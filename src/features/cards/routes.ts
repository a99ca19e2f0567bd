import { Routes } from '@angular/router';
import { InDevelopmentPage } from '@/ui/shell';

export const cardsRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];

/** The pages of one card, below `account/:id/card`. */
export const accountCardRoutes: Routes = [{ path: '**', component: InDevelopmentPage }];
