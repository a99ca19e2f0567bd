import { computed } from '@angular/core';
import { ListSearchFilterModel } from '../models/list-search-filter-model';
import type { EmployeesListItemBase } from './employees-list-item';
import { SelectionGroup } from './selection-group';

/** The employees by name, those who work and those who were dismissed, under one search. */
export class EmployeesListModel<Row extends EmployeesListItemBase> {
  readonly FilterModel = new ListSearchFilterModel();
  readonly FirstGroup = new SelectionGroup<Row>(this.FilterModel);
  readonly SecondGroup = new SelectionGroup<Row>(this.FilterModel);
  readonly Selected = computed(() => [...this.FirstGroup.Selected(), ...this.SecondGroup.Selected()]);

  setItems(rows: readonly Row[]): void {
    const sorted = [...rows].sort(byName);
    this.FirstGroup.setItems(sorted.filter(({ IsFired }) => !IsFired));
    this.SecondGroup.setItems(sorted.filter(({ IsFired }) => IsFired));
  }
}

/** Orders employees by name: by the codes of its letters. */
function byName(one: EmployeesListItemBase, other: EmployeesListItemBase): number {
  const [a, b] = [one, other].map(({ FullName }) => FullName.trim().toLowerCase());
  return Number(a > b) - Number(a < b);
}
