import { Component, input } from '@angular/core';
import { ModalPageBase } from '@/ui/dialogs';
import {
  CheckboxControlComponent,
  DateRangePickerControlComponent,
  SliderControlComponent,
} from '@/ui/forms';
import { UiButtonComponent } from '@/ui/kit';
import { CardLimitsFormModel, LimitRow } from './card-limits-form';

/** Asks for how long a new limit holds, and for the consent that the bank wants. Reports the user's decision. */
@Component({
  selector: 'change-limit-modal',
  imports: [
    CheckboxControlComponent,
    DateRangePickerControlComponent,
    SliderControlComponent,
    UiButtonComponent,
  ],
  template: `
    @if (row().kind.Description; as title) {
      <header class="modal__header">
        <h2 class="modal__title">{{ title }}</h2>
      </header>
    }
    <div class="modal__content stack">
      <slider-control [model]="row().slider" />
      @if (!row().isDefault.CurrentValue) {
        <date-range-picker-control [model]="form().range" />
      }
      @if (form().agreeRules.Visible) {
        <checkbox-control [model]="form().agreeRules"
          ><span [innerHTML]="form().agreeText"></span
        ></checkbox-control>
      }
    </div>
    <footer class="modal__footer modal__footer_without-bg side-by-side">
      <vn-ui-button [form]="form()" (onClick)="dismiss('submit')">{{
        form().ButtonModels[0].Title
      }}</vn-ui-button>
      <vn-ui-button type="link" (onClick)="dismiss('cancel')">Отменить</vn-ui-button>
    </footer>
  `,
})
export class ChangeLimitModalComponent extends ModalPageBase<'submit' | 'cancel'> {
  readonly form = input.required<CardLimitsFormModel>();
  readonly row = input.required<LimitRow>();
}
