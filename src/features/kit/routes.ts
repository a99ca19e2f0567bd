import { Routes } from '@angular/router';
import { KitSection } from '@/ui/showcase';
import { KitPage } from './kit-page';
import { sections } from './sections';

/** A table of contents and these sections below it. */
export function routesOf(shown: KitSection[]): Routes {
  return [
    { path: '', component: KitPage, data: { sections: shown } },
    ...shown.map(({ load, ...route }) => ({ ...route, loadComponent: load })),
  ];
}

export const kitRoutes = routesOf(sections);
