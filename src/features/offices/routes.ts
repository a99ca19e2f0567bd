/*
 * Leads to the map by default and guards the filter: until the container service has a model, the
 * guard returns a parsed address, which the router takes as a redirect to the map.
 */
import { inject } from '@angular/core';
import { Router, Routes } from '@angular/router';
import { AtmContainerService } from './atm-container-service';
import { AtmFilterPage } from './atm-filter-page';
import { AtmPage } from './atm-page';

export const officesRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'map' },
  { path: 'map', component: AtmPage },
  {
    path: 'filter',
    component: AtmFilterPage,
    // The filter lies over the page that has loaded the points.
    canActivate: [
      () => !!inject(AtmContainerService).model || inject(Router).parseUrl('/cabinet/offices/map'),
    ],
  },
];
