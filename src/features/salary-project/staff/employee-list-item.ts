import { EmployeesListItemBase, employeeActions } from '../employees/employees-list-item';
import { SalaryActionModel } from '../models/salary-action-model';
import { SalaryProjectSettings } from '../salary-project-settings';
import { SalaryEmployeeModel } from './salary-employee-model';

/** Somebody of the personnel records in a list. Who was dismissed can only be paid, and only where the settings say so. */
export class EmployeeListItem extends EmployeesListItemBase<SalaryEmployeeModel> {
  override readonly IsFired = this.Model.IsFired;
  override readonly ShowCheckbox = !this.IsFired || SalaryProjectSettings.Instance.BasicOptions.EnabledFired;
  readonly Actions = this.findActions();

  constructor(employee: SalaryEmployeeModel) {
    super(employee, employee.getFullName(), employee.PersonnelNumber);
  }

  private findActions(): SalaryActionModel[] {
    if (!this.IsFired) {
      return employeeActions('employee_delete', 'create_register');
    }
    return this.ShowCheckbox
      ? [new SalaryActionModel('create_register', { title: 'Выплатить заработную плату', enabled: true })]
      : [];
  }
}
