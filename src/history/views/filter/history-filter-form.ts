import { Component, input } from '@angular/core';
import {
  DateRangePickerControlComponent,
  SearchControlComponent,
  SelectControlComponent,
} from '@/ui/forms/basic';
import type { HistoryFilterModel } from '../../filter/history-filter-model';

/** The short filter of a list of requests: period, kind and a search. */
@Component({
  selector: 'history-filter-form',
  imports: [DateRangePickerControlComponent, SearchControlComponent, SelectControlComponent],
  template: `
    @let form = model();
    <date-range-picker-control [model]="form.getControl('DateRange')" />
    <select-control [model]="form.getControl('SelectClaimsType')" />
    <search-control [model]="form.getControl('Search')" />
  `,
  host: { class: 'stack stack_close' },
})
export class HistoryFilterFormComponent {
  readonly model = input.required<HistoryFilterModel>();
}
