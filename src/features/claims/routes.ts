import { Routes } from '@angular/router';
import { ClaimsPage } from './claims-page';

export const claimsRoutes: Routes = [{ path: '', component: ClaimsPage }];
