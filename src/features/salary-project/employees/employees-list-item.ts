import { CheckboxControlModel } from '@/ui/forms';
import type { PayrollLineModel } from '../models/payroll-line-model';
import { SalaryActionModel } from '../models/salary-action-model';
import { SalaryProjectSettings } from '../salary-project-settings';

/** Of the actions with these codes, the ones that the settings offer for employees. */
export function employeeActions(...codes: string[]): SalaryActionModel[] {
  return SalaryActionModel.prepareDataWithFilter(
    codes,
    SalaryProjectSettings.Instance.BasicOptions.EmployeesActions,
  );
}

/** An employee in a list in which some are ticked. */
export abstract class EmployeesListItemBase<
  Model extends { readonly Id?: string } = { readonly Id?: string },
> {
  readonly Checkbox = new CheckboxControlModel('Selected', false, { showMessage: false });
  readonly IsFired: boolean = false;
  readonly ShowCheckbox: boolean = true;
  abstract readonly Actions: readonly SalaryActionModel[];

  constructor(
    readonly Model: Model,
    readonly FullName: string,
    /** What stands under the name. */
    readonly Number: string,
  ) {}

  get IsSelected(): boolean {
    return this.Checkbox.CurrentValue;
  }
}

/** An entry of the company's salary list. */
export class PayrollLineEmployeeRow extends EmployeesListItemBase<PayrollLineModel> {
  readonly Actions = employeeActions('employee_update', 'employee_delete');

  constructor(line: PayrollLineModel) {
    super(line, line.FullName, line.Number);
  }
}
