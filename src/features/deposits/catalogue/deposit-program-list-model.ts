import { computed, signal } from '@angular/core';
import type { DepositProgram } from './deposit-program';
import { DepositCalculatorValues, DepositProgramFilter } from './deposit-program-filter';
import { DepositProgramGroup } from './deposit-program-group';
import { DepositProgramSorting } from './deposit-program-sorting';

/** The offers of one currency, parted into those that suit the filter and those that don't. */
export class DepositProgramListModel {
  readonly Filter = new DepositProgramFilter();
  readonly SortingModel = new DepositProgramSorting();
  /** What the incomes were reckoned for. */
  readonly values = signal(new DepositCalculatorValues());
  readonly ItemsActive = computed(() => this.enabled().filter(({ IsActive }) => IsActive));
  readonly ItemsNotActive = computed(() => this.enabled().filter(({ IsActive }) => !IsActive));

  private readonly groups = signal<readonly DepositProgramGroup[]>([]);
  private readonly enabled = computed(() =>
    this.groups().filter(({ CurrIsoCode }) => CurrIsoCode === this.values().Currency),
  );

  constructor() {
    this.Filter.formValueChanges({ debounceTime: 300 }).subscribe(() => this.filter());
    this.SortingModel.OnSorting.subscribe(() => this.groups.set(this.SortingModel.sort(this.groups())));
  }

  /** The offers are sorted before they are filtered, so that they keep their places whatever the user asks. */
  initialize(programs: readonly DepositProgram[]): this {
    this.groups.set(this.SortingModel.sort(DepositProgramGroup.prepareData(programs)));
    this.Filter.setPrograms(programs);
    this.filter();
    return this;
  }

  filter(): void {
    const values = this.Filter.toModel()!;
    this.values.set(values);
    this.enabled().forEach((group) => group.filtering(values));
  }
}
