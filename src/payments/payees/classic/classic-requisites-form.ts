import { BudgetPayeeDetails, ContragentType } from '@/documents';
import { AppValidators, ControlModel, TextControlModel, TextOptions } from '@/ui/forms';
import { BudgetRequisitesForm, textOf } from '../forms/budget-requisites-form';
import { GroundRules } from '../forms/budget-rules';

const { NALOG, TAMOZH } = ContragentType;

/** What the field of the tax period holds, for the kinds that have it. */
const taxOptions: Partial<Record<ContragentType, TextOptions>> = {
  [NALOG]: {
    label: 'Налоговый период',
    required: true,
    maxLength: 10,
    regexp: /^(([А-Я]{2}|0[1-9]|[12]\d|3[01])\.(0\d|1[0-2])\.(19|20)\d\d|0)$/,
    hint: 'Укажите налоговый период (образец: МС.02.2013, КВ.01.2013, ПЛ.02.2013, ГД.00.2013, 04.09.2013) либо "0".',
  },
  [TAMOZH]: {
    label: 'Таможенный орган (107)',
    required: true,
    maxLength: 8,
    regexp: /^(?!0{8})\d{8}$/,
    hint: 'Код таможенного органа состоит из 8 цифр и не может состоять из 0.',
  },
};

/** A payee of any kind with all the cells of the paper order. Those of the budget are locked for other payees. */
export class ClassicRequisitesForm extends BudgetRequisitesForm {
  readonly isBudget = this.CorrType === NALOG || this.CorrType === TAMOZH;

  readonly number = new TextControlModel('NumberPP', '', {
    label: 'Номер ПП (3)',
    maxLength: 6,
    regexpReplaceMask: /\D/g,
    inputMode: 'numeric',
    customValidators: [AppValidators.checkDocNumber()],
  });
  readonly tax = new TextControlModel(
    'Tax',
    '',
    taxOptions[this.CorrType] ?? { label: 'Налоговый период', readonly: true },
  );
  readonly taxType = new TextControlModel('TaxType', '', {
    label: 'Тип платежа (110)',
    ...(this.isBudget
      ? {
          readonly: true,
          hint: 'Тип платежа, в платёжных поручениях, составленных после 31 декабря 2014 года, не заполняется',
        }
      : {
          maxLength: 1,
          regexp: /^1$/,
          hint: 'Укажите код выплат. Можно указать значение "1", либо пустое поле',
        }),
  });

  constructor(kind: ContragentType) {
    super(kind);
    if (!this.isBudget) {
      this.inn.updateOptions(ClassicRequisitesForm.getInnControlOptions());
      this.kpp.replaceOptions({ required: false });
      const cells: ControlModel[] = [
        this.stat,
        this.kbk,
        this.okato,
        this.ground,
        this.documentDate,
        this.documentNumber,
      ];
      cells.forEach((cell) => cell.replaceOptions({ required: false, readonly: true }));
    }
    this.start();
  }

  override fromModel(payee = new BudgetPayeeDetails(), silent = false, typedNameOnly = false): void {
    super.fromModel(payee, silent, typedNameOnly);
    this.tax.setValue(this.joinTax(payee), true, !silent);
    // The number is the order's, and stays when another payee is chosen.
    this.number.setValue(payee.NumberPP ?? this.number.CurrentValue, true, !silent);
    this.taxType.setValue(payee.TaxType ?? '', true, !silent);
  }

  protected override getControls(): ControlModel[] {
    return [...super.getControls(), this.tax, this.taxType, this.number];
  }

  protected override applyGround(rules: GroundRules): void {
    super.applyGround(rules);
    if (!this.isBudget) {
      return;
    }
    this.tax.replaceOptions({ regexp: rules.withoutPeriod ? /^0$/ : taxOptions[this.CorrType]?.regexp });
    if (rules.withoutPeriod) {
      this.tax.prefill('0');
    }
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    super.updateModel(payee);
    payee.NumberPP = textOf(this.number);
    payee.TaxType = textOf(this.taxType);
    if (this.isBudget) {
      [payee.Tax1, payee.Tax2, payee.Tax3] = textOf(this.tax).toUpperCase().split('.');
    }
  }

  private joinTax({ Tax1 = '', Tax2 = '', Tax3 = '' }: BudgetPayeeDetails): string {
    if (this.CorrType === NALOG && Tax1 !== '0' && (Tax1 || Tax2 || Tax3)) {
      return [Tax1, Tax2, Tax3].join('.');
    }
    return this.isBudget ? Tax1 : '';
  }
}
