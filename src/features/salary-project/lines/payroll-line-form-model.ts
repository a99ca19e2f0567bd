import {
  AmountControlModel,
  AppValidators,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  SwitchControlModel,
  SwitchKind,
  TextControlModel,
} from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import { PayrollLineModel } from '../models/payroll-line-model';
import { PayrollLineRules, accountField } from './payroll-line-rules';

/** The bank's lists of the two tax codes. */
export interface TaxCodes {
  readonly revenueTypes: readonly DictionaryItem[];
  readonly codes2Ndfl: readonly DictionaryItem[];
}

export function createAmountField(amount?: number): AmountControlModel {
  const options = { label: 'Сумма', required: true, currency: 'RUR', minValue: PayrollLineRules.leastAmount };
  return new AmountControlModel('Amount', amount || null, options);
}

/**
 * The fields of a payroll's line; without `codes` only those of an employee, the name and the number. It changes a
 * copy, and whatever it has no field for stays as the line had it.
 */
export class PayrollLineFormModel extends FormManagerBase<PayrollLineModel> {
  readonly fullName = new TextControlModel('FullName', '', {
    label: 'ФИО',
    required: true,
    regexp: PayrollLineRules.fullNameRegExp,
    customValidators: [AppValidators.checkFioInternational()],
  });
  readonly isCard = new SwitchControlModel('IsCardNumber', false, {
    type: SwitchKind.Double,
    label: 'Номер карты',
    additionalLabel: 'Номер счета',
  });
  readonly account = new TextControlModel('AccNumber', '', accountField('Номер счета'));
  readonly card = new TextControlModel('CardNumber', '', {
    label: 'Номер карты',
    required: true,
    minLength: 16,
    inputMode: 'numeric',
    vnMask: { mask: PayrollLineRules.cardMask, unMask: true },
  });
  readonly amount = createAmountField();
  readonly deduction = new AmountControlModel('DeductionAmount', null, {
    label: 'Сумма, удержанная работодателем',
    currency: 'RUR',
  });
  readonly code2Ndfl = new SelectControlModel('Code2Ndfl', null, [], {
    label: 'Код 2-НДФЛ',
    isAllowClear: true,
  });
  readonly revenueType = new SelectControlModel('RevenueTypeCode', null, [], {
    label: 'Код вида дохода',
    isAllowClear: true,
  });

  constructor(line?: PayrollLineModel, codes?: TaxCodes) {
    super(() => (line ?? new PayrollLineModel()).with({}));
    this.card.Visible = false;
    this.amount.Visible = this.deduction.Visible = !!codes;
    offerCodes(this.code2Ndfl, codes?.codes2Ndfl);
    offerCodes(this.revenueType, codes?.revenueTypes);
    this.isCard.ValueChanges.subscribe((isCard) => {
      this.card.Visible = !!isCard;
      this.account.Visible = !isCard;
      (isCard ? this.account : this.card).resetValue();
    });
    this.initialize();
    if (line) {
      this.fromModel(line);
    }
  }

  override fromModel(line: PayrollLineModel): void {
    super.fromModel(line);
    const isCard = !line.AccNumber && !!line.CardNumber;
    this.fullName.setValue(line.FullName);
    this.isCard.setValue(isCard);
    (isCard ? this.card : this.account).setValue(line.Number);
    this.amount.prefill(line.Amount || null);
    this.deduction.setValue(line.DeductionAmount || null);
    this.code2Ndfl.prefillCode(line.Code2Ndfl);
    this.revenueType.prefillCode(line.RevenueTypeCode);
    this.checkValid();
  }

  protected override getControls() {
    return [
      this.fullName,
      this.isCard,
      this.account,
      this.card,
      this.amount,
      this.deduction,
      this.code2Ndfl,
      this.revenueType,
    ];
  }

  protected override updateModel(line: PayrollLineModel): void {
    // Phones put a blank behind a word that they complete.
    line.FullName = (this.fullName.getValue() ?? '').trim();
    const account = this.account.getValue() ?? '';
    // The card of an account has no field: it stays as long as the account does.
    if (!account || account !== line.AccNumber) {
      line.CardNumber = this.card.getValue() ?? '';
    }
    line.AccNumber = account;
    line.Amount = this.amount.getValue();
    line.DeductionAmount = this.deduction.getValue();
    line.Code2Ndfl = `${this.code2Ndfl.getValue() ?? ''}`;
    line.RevenueTypeCode = `${this.revenueType.getValue() ?? ''}`;
  }
}

function offerCodes(field: SelectControlModel, list: readonly DictionaryItem[] = []): void {
  field.ListItems = list.map(({ Code, Description }) => new SelectItem(Code, Code, Description));
  field.Visible = list.length > 0;
}
