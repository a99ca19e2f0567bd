import { Component, input } from '@angular/core';
import { GenericControlComponent } from '@/ui/forms';
import { PayrollLineFormModel } from './payroll-line-form-model';

/** The fields of an employee, or of a payroll's line. */
@Component({
  selector: 'salary-project-edit-line',
  imports: [GenericControlComponent],
  template: `
    @for (field of model().Controls; track field) {
      @if (field.Visible) {
        <generic-control [model]="field" />
      }
    }
  `,
  host: { class: 'stack' },
})
export class PayrollLineFieldsComponent {
  readonly model = input.required<PayrollLineFormModel>();
}
