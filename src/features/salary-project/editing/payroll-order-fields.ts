import { salaryKinds, salaryPurpose } from '@/payments/own-accounts';
import { AccountModel, ProductSelectItem } from '@/products';
import {
  CheckboxControlModel,
  ControlModel,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  TextAreaControlModel,
} from '@/ui/forms';
import type { PayrollFormModel } from './payroll-form-model';

const createOrder = 'Создать платежное поручение на основе ведомости';

/** What a payment order that is made together with a payroll needs besides the payroll. */
export class PayrollOrderFields {
  readonly account = new SelectProductControlModel<ProductSelectItem>('AccId', null, [], {
    label: 'Счет списания',
    placeholder: 'Выберите счёт',
  });
  readonly isWanted = new CheckboxControlModel('CreatePlatporEnabled', false, {
    label: createOrder,
    hint: createOrder,
  });
  readonly kind = new SelectControlModel(
    'PlatporType',
    null,
    salaryKinds.map((kind) => new SelectItem(kind, kind)),
    { label: 'Вид платежа' },
  );
  readonly purpose = new TextAreaControlModel('Description', '', {
    label: 'Назначение платежа',
    maxLength: 210,
  });
  readonly controls: ControlModel[] = [this.account, this.isWanted, this.kind, this.purpose];

  constructor(
    private readonly payroll: Pick<PayrollFormModel, 'Amount'>,
    accounts: readonly AccountModel[],
  ) {
    this.account.ListItems = ProductSelectItem.prepareBaseData(accounts);
    this.kind.ValueChanges.subscribe((kind) => {
      if (kind) {
        this.purpose.setValue(salaryPurpose(`${kind}`));
      }
    });
  }

  updatePlatporModel(order: { AgreeRules?: boolean; Amount?: number }): void {
    order.AgreeRules = true;
    order.Amount = this.payroll.Amount() || order.Amount;
  }
}
