import { Routes } from '@angular/router';
import { SampleDocumentPage } from './sample-document-page';

export const sampleDocumentRoutes: Routes = [{ path: '', component: SampleDocumentPage }];
