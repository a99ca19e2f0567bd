import { computed, signal, untracked } from '@angular/core';
import type { AmountControlModel } from '@/ui/forms';
import { createAmountField } from '../lines/payroll-line-form-model';
import { PayrollLineRules, findPayeeFault } from '../lines/payroll-line-rules';
import { PayrollLineModel } from '../models/payroll-line-model';

/** A line of the payroll that is being written. There are hundreds of them, so its field is made when it first shows. */
export class PayrollEntry {
  private readonly current = signal(new PayrollLineModel());
  private field?: AmountControlModel;

  readonly line = this.current.asReadonly();
  /** What is wrong with the name or the number, in words. */
  readonly fault = computed(() => findPayeeFault(this.line()));
  readonly isValid = computed(
    () => !this.fault() && (this.line().Amount ?? 0) >= PayrollLineRules.leastAmount,
  );

  constructor(line: PayrollLineModel) {
    this.current.set(line);
  }

  /** The field in the line's row. */
  get amount(): AmountControlModel {
    return (this.field ??= untracked(() => this.createField()));
  }

  replace(line: PayrollLineModel): void {
    this.current.set(line);
    this.field?.setValue(line.Amount);
  }

  private createField(): AmountControlModel {
    const field = createAmountField(this.line().Amount);
    field.ValueChanges.subscribe((Amount) => this.current.update((line) => line.with({ Amount })));
    return field;
  }
}
