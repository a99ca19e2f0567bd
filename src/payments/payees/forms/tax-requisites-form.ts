import { BudgetPayeeDetails, ContragentType } from '@/documents';
import { SelectControlModel, SelectItem, TextControlModel } from '@/ui/forms';
import { BudgetRequisitesForm, textOf } from './budget-requisites-form';
import { GroundRules, getMonthPattern } from './budget-rules';

const withoutPeriod = '0';

/** The payee of a tax, and the period for which it is paid. */
export class TaxRequisitesForm extends BudgetRequisitesForm {
  readonly period = new SelectControlModel('Tax1', null, [], {
    required: true,
    label: 'Налоговый период',
    hint: 'Укажите налоговый период (образец: МС.02.2013, КВ.01.2013, ПЛ.02.2013, ГД.00.2013, 04.09.2013) либо "0".',
  });
  readonly month = new TextControlModel('Tax2', '', {
    required: true,
    label: 'Месяц',
    regexpReplaceMask: /\D/g,
    maxLength: 2,
    regexp: getMonthPattern(null),
    hint: 'должен состоять из 2 цифр',
    inputMode: 'numeric',
  });
  readonly year = new TextControlModel('Tax3', '', {
    required: true,
    label: 'Год',
    regexpReplaceMask: /\D/g,
    maxLength: 4,
    regexp: /^2[01]\d\d$/,
    hint: 'должен состоять из 4 цифр',
    inputMode: 'numeric',
  });

  /** Asked for only when the tax is paid for another person; it isn't sent. */
  readonly thirdPartyName?: TextControlModel;

  private periods: readonly SelectItem[] = [];

  constructor(isForThirdParty = false) {
    super(ContragentType.NALOG);
    if (isForThirdParty) {
      this.thirdPartyName = new TextControlModel('ThirdPartyName', '', {
        label: 'ФИО третьего лица',
        required: true,
        maxLength: 160,
      });
    }
    this.start();
    this.onChageTaxPeriod.subscribe((items) => {
      this.periods = items;
      this.offer(this.period, items, this.modelBaseValue?.Tax1);
    });
    this.period.ValueChanges.subscribe((period) => this.askForPeriod(period));
  }

  override fromModel(payee = new BudgetPayeeDetails(), silent = false, typedNameOnly = false): void {
    super.fromModel(payee, silent, typedNameOnly);
    this.month.setValue(payee.Tax2 ?? '', true, !silent);
    this.year.setValue(payee.Tax3 ?? '', true, !silent);
    // The ground of the payee before may have left only "0".
    this.period.ListItems = this.periods;
    // Last, as a payment for no period empties month and year: the bank writes "0" there.
    this.period.setValue(payee.Tax1, true, !silent);
  }

  protected override getControls() {
    const controls = [...super.getControls(), this.period, this.month, this.year];
    return this.thirdPartyName ? [...controls, this.thirdPartyName] : controls;
  }

  protected override applyGround(rules: GroundRules): void {
    super.applyGround(rules);
    this.period.ListItems = rules.withoutPeriod
      ? this.periods.filter(({ Value }) => Value === withoutPeriod)
      : this.periods;
    if (rules.withoutPeriod && this.period.getValue() !== withoutPeriod) {
      this.period.prefill(withoutPeriod);
    }
    this.period.replaceOptions({ regexp: rules.forDay ? /0[1-9]|[12]\d|3[01]/ : undefined });
    if (rules.forDay) {
      this.period.Control.markAsTouched();
    }
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    super.updateModel(payee);
    payee.Tax1 = textOf(this.period);
    payee.Tax2 = textOf(this.month);
    payee.Tax3 = textOf(this.year);
  }

  /** A payment for no period has neither month nor year. */
  private askForPeriod(period: unknown): void {
    const isNeeded = period !== withoutPeriod;
    for (const field of [this.month, this.year]) {
      if (!isNeeded) {
        field.setSilently('');
      }
      field.replaceOptions({ required: isNeeded, readonly: !isNeeded });
    }
    this.month.replaceOptions({ regexp: getMonthPattern(period) });
  }
}
