import { EmployeesListModel } from '../employees/employees-list-model';
import { EmployeeListItem } from './employee-list-item';
import { EmployeesSelectionTotalModel } from './employees-selection-total-model';
import { SalaryEmployeeModel } from './salary-employee-model';

const rows = (...surnames: string[]) =>
  surnames.map(
    (surname) =>
      new EmployeeListItem(
        new SalaryEmployeeModel({ id: surname, surname, status: surname === 'Громов' ? 'inactive' : '' }),
      ),
  );
const names = (list: readonly EmployeeListItem[]) => list.map(({ FullName }) => FullName);

it('ticks only who is found and has a box, and keeps the ticks when the list is read anew', () => {
  vi.useFakeTimers();
  const list = new EmployeesListModel<EmployeeListItem>();
  const total = new EmployeesSelectionTotalModel(list.Selected);
  const search = (text: string) => {
    list.FilterModel.Search.setValue(text);
    vi.advanceTimersByTime(100);
  };
  list.setItems(rows('Яковлев', 'Ёлкин', 'Громов', 'Абрамов', 'Smith'));
  expect(names(list.FirstGroup.VisibleItems())).toEqual(['Smith', 'Абрамов', 'Яковлев', 'Ёлкин']);

  search('ОВ');
  list.FirstGroup.Checkbox.setValue(true);
  list.SecondGroup.Checkbox.setValue(true);
  search('');
  vi.useRealTimers();
  expect([names(list.Selected()), list.FirstGroup.Checkbox.CurrentValue]).toEqual([
    ['Абрамов', 'Яковлев'],
    false,
  ]);
  expect([total.CountCaption(), ...total.Actions().map(({ Title }) => Title)]).toEqual([
    'Выбрано 2 сотрудника',
    'Выплатить заработную плату',
    'Удалить',
  ]);

  list.setItems(rows('Яковлев'));
  expect([names(list.Selected()), list.FirstGroup.Checkbox.CurrentValue]).toEqual([['Яковлев'], true]);
  list.setItems([]);
  expect(list.FirstGroup.VisibleItems()).toEqual([]);
});
