import { Component, input, output } from '@angular/core';
import {
  AmountControlComponent,
  CheckboxControlComponent,
  DateRangePickerControlComponent,
  MultiselectProductControlComponent,
  SearchControlComponent,
  SelectControlComponent,
} from '@/ui/forms/basic';
import { UiButtonComponent } from '@/ui/kit';
import type { HistoryFilterModel } from '../../filter/history-filter-model';

/** All that operations can be filtered by. What is changed is in force at once; the buttons only say how to go on. */
@Component({
  selector: 'history-filter-full-form',
  imports: [
    AmountControlComponent,
    CheckboxControlComponent,
    DateRangePickerControlComponent,
    MultiselectProductControlComponent,
    SearchControlComponent,
    SelectControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './history-filter-full-form.html',
  styles: `
    .separator {
      flex: none;
      padding-top: var(--s3);
    }
    .amounts {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s2);
    }
    .amounts > amount-control {
      flex: 1 1 8.5rem;
      min-width: 0;
    }
  `,
  host: { class: 'filter-modal' },
})
export class HistoryFilterFullFormComponent {
  readonly model = input.required<HistoryFilterModel>();

  readonly onApply = output<void>();
  readonly onCancel = output<void>();
  readonly onReset = output<void>();
}
