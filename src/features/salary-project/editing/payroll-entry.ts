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

  constructor(private readonly former: PayrollLineModel) {
    this.current.set(former);
  }

  /** The field in the line's row. */
  get amount(): AmountControlModel {
    return (this.field ??= untracked(() => this.createField()));
  }

  /** Takes the line from its dialog, which shows only a part of it. */
  replace(line: PayrollLineModel): void {
    this.current.set(line.with(this.findHidden(line)));
    this.field?.setValue(line.Amount);
  }

  /** The bank and a card belong to an account, the identity document to a person: they go when those are replaced. */
  private findHidden({ FullName, Number }: PayrollLineModel): Partial<PayrollLineModel> {
    const { former } = this;
    const isSameAccount = Number === former.Number;
    const isSamePerson = isSameAccount || FullName === former.FullName;
    const { BirthDate, DocumentNumber, DocumentName, DocumentDate, DocumentDepartment } = isSamePerson
      ? former
      : new PayrollLineModel();
    return {
      ...(isSameAccount ? { Bic: former.Bic, CardNumber: former.CardNumber } : { Bic: undefined }),
      ...{ BirthDate, DocumentNumber, DocumentName, DocumentDate, DocumentDepartment },
    };
  }

  private createField(): AmountControlModel {
    const field = createAmountField(this.line().Amount);
    field.ValueChanges.subscribe((Amount) => this.current.update((line) => line.with({ Amount })));
    return field;
  }
}
