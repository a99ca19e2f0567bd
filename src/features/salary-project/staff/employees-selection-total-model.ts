import { computed } from '@angular/core';
import { pluralForm, uniqueBy } from '@/core/utilities';
import { EmployeesListItemBase, employeeActions } from '../employees/employees-list-item';

/** How many employees are ticked, and what can be done with them together. */
export class EmployeesSelectionTotalModel {
  readonly CountCaption = computed(() => {
    const count = this.selected().length;
    const verb = pluralForm(count, ['Выбран', 'Выбрано', 'Выбрано']);
    return count ? `${verb} ${count} ${pluralForm(count, ['сотрудник', 'сотрудника', 'сотрудников'])}` : '';
  });

  readonly Actions = computed(() => {
    const rows = this.selected();
    const all = rows.length ? [...this.defaultActions, ...rows.flatMap(({ Actions }) => Actions)] : [];
    return uniqueBy(
      all.filter(({ IgnoreAsCommon }) => !IgnoreAsCommon),
      ({ Action }) => Action,
    );
  });

  constructor(
    private readonly selected: () => readonly EmployeesListItemBase[],
    private readonly defaultActions = employeeActions('create_register', 'employee_delete'),
  ) {}
}
