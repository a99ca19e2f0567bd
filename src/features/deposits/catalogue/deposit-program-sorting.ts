import { signal } from '@angular/core';
import { Subject } from 'rxjs';
import { SelectControlModel, SelectItem } from '@/ui/forms';
import type { DepositProgramGroup } from './deposit-program-group';

export type DepositSortingMode = 'byIncome' | 'byRate';

const keys: Record<DepositSortingMode, (group: DepositProgramGroup) => number> = {
  byIncome: ({ Income }) => Income,
  byRate: ({ ActiveItem }) => ActiveItem.PercentValue ?? 0,
};

/** The order of the offers. Each mode keeps its own direction, rising at first. */
export class DepositProgramSorting {
  readonly sortingMode = new SelectControlModel(
    'SortingMode',
    'byRate',
    [new SelectItem('byIncome', 'Доходу'), new SelectItem('byRate', 'Ставке')],
    { showMessage: false },
  );
  /** The user has asked for another order. */
  readonly OnSorting = new Subject<void>();

  private readonly decreasing = signal({ byIncome: false, byRate: false });

  constructor() {
    this.sortingMode.ValueChanges.subscribe(() => this.OnSorting.next());
  }

  get IsDecrease(): boolean {
    return this.decreasing()[this.mode];
  }

  sortBy(mode: DepositSortingMode): void {
    this.sortingMode.setValue(mode);
  }

  toggleDirection(): void {
    this.decreasing.update((modes) => ({ ...modes, [this.mode]: !modes[this.mode] }));
    this.OnSorting.next();
  }

  sort(groups: readonly DepositProgramGroup[]): DepositProgramGroup[] {
    const [key, direction] = [keys[this.mode], this.IsDecrease ? -1 : 1];
    return [...groups].sort((one, other) => direction * (key(one) - key(other)));
  }

  private get mode(): DepositSortingMode {
    return this.sortingMode.CurrentValue as DepositSortingMode;
  }
}
