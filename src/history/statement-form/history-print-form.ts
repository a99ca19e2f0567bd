/*
 * Draws the controls of a statement form from the model it is given and keeps no state of its own.
 * The product list is fallback content, shown only when the parent projects nothing. The signature
 * controls are rendered only while the model marks them visible, so a choice made in one can bring
 * in the other.
 */
import { Component, input } from '@angular/core';
import {
  DateRangePickerControlComponent,
  MultiselectProductControlComponent,
  RadioButtonControlComponent,
  SelectControlComponent,
} from '@/ui/forms';
import type { StatementPrintFormModel } from './statement-print-form-model';

/** The fields of a statement's form. What stands inside takes the place of the list of accounts. */
@Component({
  selector: 'history-print-form',
  imports: [
    DateRangePickerControlComponent,
    MultiselectProductControlComponent,
    RadioButtonControlComponent,
    SelectControlComponent,
  ],
  template: `
    @let form = model();
    <ng-content><multiselect-product-control [model]="form.products" /></ng-content>
    <date-range-picker-control [model]="form.period" />
    @if (form.sign.Visible) {
      <radio-button-control [model]="form.sign" />
    }
    <select-control [model]="form.format" />
    <select-control [model]="form.content" />
    @if (form.signFormat.Visible) {
      <radio-button-control [model]="form.signFormat" />
    }
  `,
  host: { class: 'stack' },
})
export class HistoryPrintFormComponent {
  readonly model = input.required<StatementPrintFormModel>();
}
