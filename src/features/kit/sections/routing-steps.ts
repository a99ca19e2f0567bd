/*
 * Two child routes share one component, which takes its heading from the route's data and fills
 * the page with numbered lines.
 */
import { Component } from '@angular/core';
import { Routes } from '@angular/router';
import { routeParameters } from '@/core/navigation';

@Component({
  selector: 'vn-sample-step',
  template: `
    @for (number of numbers; track number) {
      <p class="row">{{ name }}: документ № {{ number }}</p>
    }
  `,
  host: { class: 'card' },
})
class SampleStep {
  protected readonly name = routeParameters().data['breadcrumb'];
  /**
   * Index 0 gives 1 and index 11 gives 12; the numbers also serve as track keys.
   */
  protected readonly numbers = Array.from({ length: 12 }, (_, index) => index + 1);
}

/** The pages in the outlet of the section on routes. */
export const stepRoutes: Routes = [
  {
    path: '',
    data: { breadcrumb: 'Документы' },
    children: [
      { path: '', component: SampleStep, data: { breadcrumb: 'Платежи' } },
      { path: 'taxes', component: SampleStep, data: { breadcrumb: 'Налоги', scroll: 'self' } },
    ],
  },
];
