import { ActionButtonModel } from '@/ui/kit';
import { EmployeesListItemBase } from '../employees/employees-list-item';
import { SelectionGroup } from '../employees/selection-group';
import { ListSearchFilterModel } from '../models/list-search-filter-model';
import type { PayrollLineModel } from '../models/payroll-line-model';

class PayrollLineSelectItem extends EmployeesListItemBase<PayrollLineModel> {
  readonly Actions = [];
}

/** The employees who may be added to a payroll, in the bank's order. */
export class PayrollLinesSelectModel {
  readonly FilterModel = new ListSearchFilterModel();
  readonly Lines = new SelectionGroup<PayrollLineSelectItem>(this.FilterModel);
  readonly Button = new ActionButtonModel('add_lines', 'Добавить', 2);

  constructor(employees: readonly PayrollLineModel[]) {
    this.Lines.setItems(employees.map((line) => new PayrollLineSelectItem(line, line.FullName, line.Number)));
  }

  get IsValid(): boolean {
    return this.Lines.Selected().length > 0;
  }

  toLines(): PayrollLineModel[] {
    return this.Lines.Selected().map(({ Model }) => Model);
  }
}
