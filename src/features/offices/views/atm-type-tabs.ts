/*
 * Draws a chip for each type of the model and passes a tap to changeType. Whether a chip is
 * pressed is asked of the model each time, so no choice is remembered here.
 */
import { Component, input } from '@angular/core';
import type { AtmFilterModel } from '../data/atm-filter-model';

/** Offices, ATMs or terminals. */
@Component({
  selector: 'vn-atm-type-tabs',
  template: `
    <div class="chips" role="group" aria-label="Показать на карте и в списке">
      @for (type of model().Types(); track type.Id) {
        @let isActive = model().isActive(type);
        <button
          type="button"
          class="chip"
          [class.chip_on]="isActive"
          [attr.aria-pressed]="isActive"
          (click)="model().changeType(type)"
        >
          {{ type.Title }}
        </button>
      }
    </div>
  `,
})
export class AtmTypeTabsComponent {
  readonly model = input.required<AtmFilterModel>();
}
