import { BudgetPayeeDetails, ContragentType, PaymentFormSettings } from '@/documents';
import { TextControlModel } from '@/ui/forms';
import { BudgetRequisitesForm, textOf } from './budget-requisites-form';

/** The payee of a customs payment, and the customs office that it is for. */
export class CustomsRequisitesForm extends BudgetRequisitesForm {
  readonly office = new TextControlModel('Tax1', '', {
    required: true,
    label: 'Таможенный орган (107)',
    maxLength: 8,
    regexp: PaymentFormSettings.Instance.Form.TaxOrgCodeRegexp,
    hint: 'Код таможенного органа состоит из 8 цифр и не может состоять из 0.',
    inputMode: 'numeric',
  });

  constructor() {
    super(ContragentType.TAMOZH);
    this.start();
  }

  override fromModel(payee = new BudgetPayeeDetails(), silent = false, typedNameOnly = false): void {
    super.fromModel(payee, silent, typedNameOnly);
    this.office.setValue(payee.Tax1 ?? '', true, !silent);
  }

  protected override getControls() {
    return [...super.getControls(), this.office];
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    super.updateModel(payee);
    payee.Tax1 = textOf(this.office);
  }
}
