/*
 * Keeps the user's choice of an operation kind in a single select control and translates it to and
 * from a plain filter object. `ChosenType` turns the control's value into a number, and the reset
 * flag, the change stream and `updateModel` all read the choice through it.
 */
import { Observable, map } from 'rxjs';
import { DepositOperationType, getDepositOperationTitle } from '@/products';
import { FormManagerBase, SelectControlModel, SelectItem } from '@/ui/forms';

export class NsoOperationFilter {
  /** 0 stands for all kinds. */
  OperationType = 0;
}

const { ENROLLMENT, REPAYMENT, RETURNING } = DepositOperationType;

/** Chooses which kind of operations under a minimum balance is listed. */
export class NsoOperationFilterModel extends FormManagerBase<NsoOperationFilter> {
  readonly OperationTypes = [
    new SelectItem(0, 'Все'),
    ...[ENROLLMENT, REPAYMENT, RETURNING].map(
      (type) => new SelectItem(type, getDepositOperationTitle(type) ?? ''),
    ),
  ];
  readonly operationType = new SelectControlModel(
    'OperationType',
    this.OperationTypes[0],
    this.OperationTypes,
    {
      placeholder: 'Тип операции',
    },
  );

  constructor() {
    super(() => new NsoOperationFilter());
    // The control field is assigned only after `super()` returns, so set-up that reaches it
    // through `getControls` has to wait until here.
    this.initialize();
  }

  /** 0 stands for all kinds. Templates follow it. */
  get ChosenType(): number {
    return Number(this.operationType.getValue() ?? 0);
  }

  get ShowReset(): boolean {
    return this.ChosenType !== 0;
  }

  OnChange(): Observable<number> {
    // The emitted value is ignored and the choice read again, so subscribers get a number, with 0
    // for an empty control.
    return this.operationType.ValueChanges.pipe(map(() => this.ChosenType));
  }

  resetFilter(): void {
    this.operationType.setValue(0);
  }

  override fromModel(filter?: NsoOperationFilter): void {
    // Without a filter the control keeps its present choice.
    if (filter) {
      this.operationType.setValue(filter.OperationType);
    }
  }

  protected override getControls() {
    return [this.operationType];
  }

  protected override updateModel(filter: NsoOperationFilter): void {
    filter.OperationType = this.ChosenType;
  }
}
