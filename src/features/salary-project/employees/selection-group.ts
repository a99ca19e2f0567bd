import { computed, signal } from '@angular/core';
import { CheckboxControlModel } from '@/ui/forms';
import type { ListSearchFilterModel } from '../models/list-search-filter-model';
import type { EmployeesListItemBase } from './employees-list-item';

/** Rows with boxes under one box for all. A row that the search hides keeps its tick, but doesn't count. */
export class SelectionGroup<Row extends EmployeesListItemBase = EmployeesListItemBase> {
  readonly Checkbox = new CheckboxControlModel('SelectedTotal', false, { showMessage: false });
  readonly VisibleItems = computed(() =>
    this.rows().filter(({ FullName }) => !FullName || this.filter.finds(FullName)),
  );
  readonly Selected = computed(() => this.VisibleItems().filter(({ IsSelected }) => IsSelected));

  private readonly rows = signal<readonly Row[]>([]);
  private readonly selectable = computed(() =>
    this.VisibleItems().filter(({ ShowCheckbox }) => ShowCheckbox),
  );

  constructor(private readonly filter: ListSearchFilterModel) {
    this.Checkbox.ValueChanges.subscribe((isOn) =>
      this.selectable().forEach(({ Checkbox }) => Checkbox.setSilently(isOn)),
    );
    filter.OnChange.subscribe(() => this.followRows());
  }

  /** Rows that were ticked stay ticked. */
  setItems(rows: readonly Row[]): void {
    const ticked = new Set(
      this.rows()
        .filter(({ IsSelected }) => IsSelected)
        .map(({ Model }) => Model.Id),
    );
    for (const { Checkbox, Model } of rows) {
      Checkbox.setSilently(!!Model.Id && ticked.has(Model.Id));
      Checkbox.ValueChanges.subscribe(() => this.followRows());
    }
    this.rows.set(rows);
    this.followRows();
  }

  resetSelected(): void {
    this.rows().forEach(({ Checkbox }) => Checkbox.setSilently(false));
    this.followRows();
  }

  private followRows(): void {
    const rows = this.selectable();
    this.Checkbox.setSilently(rows.length > 0 && rows.every(({ IsSelected }) => IsSelected));
  }
}
