import { Component, computed, input } from '@angular/core';
import {
  AmountControlComponent,
  DatePickerControlComponent,
  GenericControlComponent,
  SelectButtonControlComponent,
  SelectProductControlComponent,
  TextControlComponent,
  TextareaControlComponent,
} from '@/ui/forms';
import { FormGroupComponent, ProductInfoTableComponent } from '@/ui/kit';
import type { OpenDepositFormModel } from './open-deposit-form-model';

/** The fields of an application for a deposit, and the conditions of its program. */
@Component({
  selector: 'deposit-create-form',
  imports: [
    AmountControlComponent,
    DatePickerControlComponent,
    FormGroupComponent,
    GenericControlComponent,
    ProductInfoTableComponent,
    SelectButtonControlComponent,
    SelectProductControlComponent,
    TextControlComponent,
    TextareaControlComponent,
  ],
  templateUrl: './deposit-create-form.html',
  host: { class: 'stack' },
})
export class DepositCreateFormComponent {
  readonly model = input.required<OpenDepositFormModel>();

  protected readonly payouts = computed(() => [
    { title: 'Выплата средств', fields: this.model().end },
    { title: 'Выплата процентов', fields: this.model().percent },
  ]);
}
