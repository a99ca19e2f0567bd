import { Component, input } from '@angular/core';
import { ModalPageBase } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { PayrollLineFieldsComponent } from '../lines/payroll-line-fields';
import { PayrollLineFormModel } from '../lines/payroll-line-form-model';
import { PayrollLineModel } from '../models/payroll-line-model';

/** Reports a line when it is saved. Left in any other way, it has changed nothing. */
@Component({
  selector: 'salary-project-line-edit-modal',
  imports: [PayrollLineFieldsComponent, UiButtonComponent],
  template: `
    <header class="modal__header"><h2 class="modal__title">Новый сотрудник</h2></header>
    <div class="modal__content"><salary-project-edit-line [model]="model()" /></div>
    <footer class="modal__footer side-by-side">
      <vn-ui-button [form]="model()" (onClick)="save()">Сохранить</vn-ui-button>
      <vn-ui-button type="link" (onClick)="dismiss()">Отмена</vn-ui-button>
    </footer>
  `,
})
export class PayrollLineModal extends ModalPageBase<PayrollLineModel> {
  readonly model = input.required<PayrollLineFormModel>();

  protected save(): void {
    if (this.model().checkValid()) {
      this.dismiss(this.model().toModel());
    }
  }
}
