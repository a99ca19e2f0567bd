import { Routes } from '@angular/router';
import { KitPage } from './kit-page';
import { sections } from './sections';

export const kitRoutes: Routes = [
  { path: '', component: KitPage },
  ...sections.map(({ path, title, load }) => ({ path, title, loadComponent: load })),
];
