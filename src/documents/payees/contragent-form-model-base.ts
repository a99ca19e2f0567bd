import { signal } from '@angular/core';
import { ReplaySubject } from 'rxjs';
import { ContragentSettings } from '@/core/settings';
import { AppValidators, FormManagerBase, SelectItem, TextOptions, kppMask } from '@/ui/forms/basic';
import { BudgetPayeeDetails } from './budget-payee-details';
import { ContragentType } from './contragent-type';

/** The base of the fields that describe a payee. Which fields there are depends on the kind of payee. */
export abstract class ContragentFormModelBase extends FormManagerBase<BudgetPayeeDetails> {
  readonly CorrType: ContragentType = ContragentType.UNKNOWN;

  // The choices that the payment form loads for the fields of budget payees
  readonly onChageKbkItems = new ReplaySubject<SelectItem[]>(1);
  readonly onChageStats = new ReplaySubject<SelectItem[]>(1);
  readonly onChagePayGround = new ReplaySubject<SelectItem[]>(1);
  readonly onChageTaxPeriod = new ReplaySubject<SelectItem[]>(1);

  private readonly showFullName = signal(true);

  constructor() {
    super(() => new BudgetPayeeDetails());
  }

  static getKppControlOptions(options?: TextOptions): TextOptions {
    return {
      required: false,
      label: 'КПП',
      vnMask: kppMask,
      regexp: '^((?![0]{2})\\d{9}|0)?$',
      hint: 'КПП должен состоять из 9 цифр',
      ...numeric(),
      ...options,
    };
  }

  static getInnControlOptions(options?: TextOptions, required = false): TextOptions {
    return {
      required,
      label: 'ИНН',
      vnMask: { mask: '999999999999', lengths: [10, 12] },
      // The check of its digits also refuses a wrong length, in words of its own.
      regexp: '^(?!00)\\d+$',
      hint: 'ИНН должен состоять из 10 или 12 цифр, или 5 цифр для КИО',
      customValidators: [AppValidators.innValidator],
      ...numeric(),
      ...options,
    };
  }

  /** The payee's name is typed here; otherwise the payment form asks for it itself. */
  get ShowFullName(): boolean {
    return this.showFullName();
  }

  set ShowFullName(show: boolean) {
    this.setShowFullName(show);
  }

  /**
   * Fills the fields from a payee. With `typedNameOnly` the user typed a new name over a chosen payee: everything but
   * the name is emptied. With `silent` the fields don't count as touched.
   */
  abstract override fromModel(payee?: BudgetPayeeDetails, silent?: boolean, typedNameOnly?: boolean): void;

  /** The payment form has a new payee account. */
  changesCorrAccNumber(_account?: string | null): void {}

  protected setShowFullName(show: boolean): void {
    this.showFullName.set(show);
  }
}

function numeric(): TextOptions {
  return {
    inputType: ContragentSettings.Instance.ContragentFormOptions.InputType || 'text',
    inputMode: 'numeric',
  };
}
