import { FormControl, ValidatorFn } from '@angular/forms';
import { contractNumberMask, maskContractNumber } from '@/payments/contracts';
import { AccountModel, AccountSubType, ProductSelectItem } from '@/products';
import {
  AmountControlModel,
  AppValidators,
  AutocompleteControlModel,
  AutocompleteOptions,
  CheckboxControlModel,
  DateControlModel,
  RadioButtonControlModel,
  RadioButtonItem,
  RadioButtonLayout,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  SelectProductOptions,
  TextControlModel,
} from '@/ui/forms';
import { DictionaryItem } from '@/user';

/** Answers by their values, in the order in which they show. */
export type Answers = readonly (readonly [value: string, caption: string])[];

export const required = { required: true };

/** No certificate or order is about a sum of 0: the bank would miss it. */
export const requiredSum = { required: true, minValue: 0.01 };

export function textField(name: string, label: string, options?: TextControlModel['ControlOptions']) {
  return new TextControlModel(name, '', { label, ...options });
}

export function dateField(name: string, label: string, options?: DateControlModel['ControlOptions']) {
  return new DateControlModel(name, null, { label, ...options });
}

export function amountField(name: string, label: string, options?: AmountControlModel['ControlOptions']) {
  return new AmountControlModel(name, null, { label, ...options });
}

export function selectField(name: string, label: string, options?: SelectControlModel['ControlOptions']) {
  return new SelectControlModel(name, null, options?.items, { label, ...options });
}

export function boxField(name: string, label: string) {
  return new CheckboxControlModel(name, false, { label });
}

export function radioField(name: string, first: string | null, answers: Answers, label = '') {
  const items = answers.map(([value, caption]) => new RadioButtonItem(caption, value));
  return new RadioButtonControlModel(name, first, items, {
    label,
    showLabel: false,
    required: true,
    type: RadioButtonLayout.Column,
  });
}

export function toItems(answers: Answers): SelectItem[] {
  return answers.map(([value, caption]) => new SelectItem(value, caption));
}

/** Entries that are known by their codes, each with its description below. */
export function toCodeItems(entries: readonly DictionaryItem[]): SelectItem[] {
  return entries.map(({ Code, Description }) => new SelectItem(Code, Code, Description));
}

/** A choice that is drawn as a row of buttons. The first answer is chosen to begin with. */
export class ButtonRowField extends SelectControlModel {
  constructor(name: string, answers: Answers, label?: string) {
    super(name, answers[0][0], toItems(answers), { label });
  }
}

const isWholeNumber: ValidatorFn = ({ value }) =>
  value ? AppValidators.validDpNum()(new FormControl(maskContractNumber(value as string))) : null;

/** The unique number of a contract. The form reads its 18 digits, with `keepSlashes` as they are shown. */
export function contractNumberField(name: string, keepSlashes = false) {
  return textField(name, 'Уникальный номер контракта', {
    required: true,
    inputMode: 'numeric',
    vnMask: { mask: contractNumberMask, unMask: !keepSlashes },
    customValidators: [isWholeNumber],
  });
}

/** One of the company's accounts; the form reads its id. */
export class AccountField extends SelectProductControlModel<ProductSelectItem> {
  constructor(name: string, label: string, options?: SelectProductOptions<ProductSelectItem>) {
    super(name, null, [], { label, returnId: true, ...options });
  }

  offer(accounts: readonly AccountModel[]): void {
    this.ListItems = ProductSelectItem.prepareBaseData(accounts);
  }
}

/** The account that pays for urgency: a ruble account for payments. */
export class CommissionAccountField extends AccountField {
  constructor(name: string) {
    super(name, 'Счёт списания комиссии', required);
  }

  override offer(accounts: readonly AccountModel[]): void {
    // The bank marks an account for payments by its type, or by its subtype.
    const paying = accounts.filter(
      ({ IsChecking, SubType }) => IsChecking || SubType === AccountSubType.Operating,
    );
    super.offer(paying.filter(({ IsCurrency }) => !IsCurrency));
  }
}

/** An entry of a dictionary that the user knows by a name, and the bank by its `Code`. */
export abstract class CodeField extends AutocompleteControlModel {
  constructor(name: string, label: string, options?: AutocompleteOptions) {
    super(name, '', [], { label, searchInDescription: true, ...options });
  }

  get Code(): string | undefined {
    const chosen = this.items.find(({ Value }) => Value === this.CurrentValue);
    return (chosen?.RelatedData as DictionaryItem | undefined)?.Code;
  }

  /** A code that the dictionary lacks leaves the field empty. */
  setCode(code: string): void {
    const item = this.items.find(({ RelatedData }) => (RelatedData as DictionaryItem).Code === code);
    this.setValue((item?.Value as string | undefined) ?? '', false);
  }

  offer(entries: readonly DictionaryItem[]): void {
    const items = entries.map((entry) => Object.assign(this.toItem(entry), { RelatedData: entry }));
    const isListed = AppValidators.checkAutocomplteItems(items.map(({ Value }) => Value));
    this.replaceOptions({ items, customValidators: [isListed] });
  }

  protected abstract toItem(entry: DictionaryItem): SelectItem;
}

export class CountryField extends CodeField {
  protected toItem({ Name, Code }: DictionaryItem): SelectItem {
    return new SelectItem(Name, Name, Code);
  }
}

/** The ruble's code within account numbers; currency control knows it only as 643. */
const oldRubleCode = '810';

export class CurrencyField extends CodeField {
  override setCode(code: string): void {
    super.setCode(code === oldRubleCode ? '643' : code);
  }

  override offer(currencies: readonly DictionaryItem[]): void {
    super.offer(currencies.filter(({ Code }) => Code !== oldRubleCode));
  }

  /** Lets these amounts show the chosen currency. */
  applyTo(...amounts: readonly AmountControlModel[]): void {
    amounts.forEach((amount) => amount.setCurrency(this.Code ? (this.CurrentValue ?? undefined) : undefined));
  }

  protected toItem({ IsoCode, Name }: DictionaryItem): SelectItem {
    return new SelectItem(IsoCode, `${IsoCode} ${Name}`);
  }
}
