import { Routes } from '@angular/router';
import { StatementPage } from './statement-page';

export const statementRoutes: Routes = [{ path: '', component: StatementPage }];
