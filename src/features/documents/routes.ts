/*
 * Maps the paths of the documents feature to its pages: the list is imported directly and loads
 * with these routes, while the filter and both detail pages are separate dynamic imports.
 */
import { Routes } from '@angular/router';
import { DocumentsListPage } from './documents-list-page';

export const documentsRoutes: Routes = [
  { path: '', pathMatch: 'full', component: DocumentsListPage },
  {
    path: 'filter',
    loadComponent: () => import('./operations-filter-page').then((m) => m.OperationsFilterPage),
  },
  {
    path: 'document-info/:docModule/:docType/:docId',
    loadComponent: () => import('./document-info-page').then((m) => m.DocumentInfoPage),
  },
  {
    path: 'statement-info/:docId',
    loadComponent: () => import('./statement-info-page').then((m) => m.StatementInfoPage),
  },
];
