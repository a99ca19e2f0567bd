import { Routes } from '@angular/router';

const formPage = () => import('./enquiry-page').then((m) => m.EnquiryPage);

export const sampleDocumentRoutes: Routes = [
  { path: '', loadComponent: formPage },
  { path: 'repeat/:docId', loadComponent: formPage },
  { path: 'update/:docId', loadComponent: formPage, data: { editMode: true } },
  {
    path: 'result/:docId',
    loadComponent: () => import('./enquiry-result-page').then((m) => m.EnquiryResultPage),
  },
];
