import { signal } from '@angular/core';
import { Observable, Subject, distinctUntilChanged, map, merge } from 'rxjs';
import { CurrencyCodes, distinctValues } from '@/core/utilities';
import { DocumentFormModelBase } from '@/documents';
import type { ConversionRequest, DocumentType } from '@/documents';
import { ProductSelectItem } from '@/products';
import type { AccountModel } from '@/products';
import {
  AmountControlModel,
  AppValidators,
  CheckboxControlModel,
  PhoneControlModel,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  TextControlModel,
} from '@/ui/forms';
import type { ControlModel, FormOptions } from '@/ui/forms';
import { CurrencyConversionDocument } from '../orders/currency-conversion-document';

export interface ConversionSetup extends FormOptions {
  readonly debitAccounts: readonly AccountModel[];
  readonly creditAccounts: readonly AccountModel[];
}

/** What the bank has said about the amount that the form holds. Empty while there is nothing to ask. */
export interface Quote {
  readonly isAwaited?: boolean;
  readonly rate?: number;
  readonly rubles?: number;
  readonly errorText?: string;
}

/** The account and the amount of what leaves, or of what arrives. */
interface Side {
  readonly account: SelectProductControlModel<ProductSelectItem>;
  readonly amount: AmountControlModel;
}

const rubleCode = '810';

/** The form of an exchange: the user types the foreign amount, the bank says the rubles. */
export abstract class ConversionFormModelBase extends DocumentFormModelBase<CurrencyConversionDocument> {
  readonly debit = createSide('Debit', 'Счёт списания');
  readonly credit = createSide('Credit', 'Счёт зачисления');
  /** Each of these is one of the two above. */
  readonly foreign: Side;
  readonly rubles: Side;
  readonly currency: SelectControlModel;

  readonly employee = new TextControlModel('Employee', '', {
    label: 'ФИО ответственного лица',
    required: true,
    customValidators: [AppValidators.checkFio(2)],
  });
  readonly employeePhone = phoneField('EmployeePhone', 'Номер телефона ответственного лица', true);
  readonly notify = new CheckboxControlModel('NotifyReceiverEnabled', false, {
    label: 'Уведомить о переводе',
    showMessage: false,
  });
  readonly notifyPhone = phoneField('NotifyReceiverPhone', 'Номер телефона', false);
  readonly notifyEmail = new TextControlModel('NotifyReceiverEmail', '', {
    label: 'E-Mail',
    inputMode: 'email',
  });

  private readonly quote = signal<Quote>({});
  private readonly askedAgain = new Subject<void>();
  private foreignAccounts: readonly ProductSelectItem[] = [];

  constructor(
    kind: DocumentType,
    foreignSide: 'Debit' | 'Credit',
    createModel: () => CurrencyConversionDocument,
  ) {
    super(kind, 'qorsaul_curr', createModel);
    [this.foreign, this.rubles] =
      foreignSide === 'Debit' ? [this.debit, this.credit] : [this.credit, this.debit];
    this.foreign.amount.replaceOptions({ label: 'Сумма в валюте', minValue: 0.01 });
    this.rubles.amount.replaceOptions({ label: 'Сумма в рублях', readonly: true, currency: 'RUB' });
    this.currency = new SelectControlModel(`Currency${foreignSide}`, null, [], {
      label: 'Валюта',
      required: true,
    });
    this.currency.ValueChanges.subscribe(() => this.offerAccountsInCurrency());
    this.notify.ValueChanges.subscribe((isOn) => {
      if (!isOn) {
        this.notifyPhone.resetValue();
        this.notifyEmail.resetValue();
      }
    });
    this.setButtonModel(['save_and_sign']);
  }

  get Quote(): Quote {
    return this.quote();
  }

  /** The letter code of what is bought or sold. */
  get Currency(): string {
    return (this.currency.CurrentValue as string | null) ?? '';
  }

  /** The company has accounts for both sides. */
  get HasAccounts(): boolean {
    return this.foreignAccounts.length > 0 && this.rubles.account.ListItems.length > 0;
  }

  override get SubmitButtonEnabled(): boolean {
    return !!this.Quote.rate;
  }

  /** What to ask the bank, whenever that changes; null while the amount or the currency is missing. */
  get ConversionRequests(): Observable<ConversionRequest | null> {
    // Leaving the field writes the same amount anew, just as the user reaches for the button.
    const changes = merge(this.foreign.amount.ValueChanges, this.currency.ValueChanges).pipe(
      map(() => `${this.foreign.amount.CurrentValue} ${this.Currency}`),
      distinctUntilChanged(),
    );
    return merge(changes, this.askedAgain).pipe(map(() => this.toConversionRequest()));
  }

  askAgain(): void {
    this.askedAgain.next();
  }

  setQuote(quote: Quote): void {
    this.quote.set(quote);
    this.rubles.amount.prefill(quote.rubles);
  }

  /** What the bank has worked out for the saved order, unless that is for another amount than the form's. */
  takeRubles({ AmountCredit, AmountDebit }: CurrencyConversionDocument): void {
    const [foreign, rubles] =
      this.foreign === this.credit ? [AmountCredit, AmountDebit] : [AmountDebit, AmountCredit];
    const isNew = rubles !== this.rubles.amount.CurrentValue;
    if (rubles && isNew && foreign === this.foreign.amount.CurrentValue) {
      this.setQuote({ rubles, rate: rubles / foreign });
    }
  }

  override initialize({ debitAccounts, creditAccounts, ...options }: ConversionSetup): void {
    this.debit.account.ListItems = ProductSelectItem.prepareBaseData(debitAccounts);
    this.credit.account.ListItems = ProductSelectItem.prepareBaseData(creditAccounts);
    this.foreignAccounts = this.foreign.account.ListItems;
    const currencies = distinctValues(this.foreignAccounts.map(({ Currency }) => Currency));
    this.currency.ListItems = currencies.map((code) => new SelectItem(code, code));
    super.initialize(options);
  }

  /** The rubles of the stored order aren't taken over: the bank says them anew, at today's rate. */
  override fromModel(order: CurrencyConversionDocument): void {
    super.fromModel(order);
    const [accountId, amount] =
      this.foreign === this.debit
        ? [order.DebitAccId, order.AmountDebit]
        : [order.CreditAccId, order.AmountCredit];
    this.currency.setValue(this.foreignAccounts.find(({ Id }) => Id === accountId)?.Currency);
    this.debit.account.setValue(order.DebitAccId);
    this.credit.account.setValue(order.CreditAccId);
    this.foreign.amount.setValue(amount);
    this.employee.setValue(order.Employee);
    this.employeePhone.setValue(order.EmployeePhone);
    this.notifyPhone.setValue(order.NotifyReceiverPhone);
    this.notifyEmail.setValue(order.NotifyReceiverEmail);
    this.notify.setValue(order.NotifyReceiverEnabled);
  }

  protected override getControls(): ControlModel[] {
    return [
      this.foreign.amount,
      this.currency,
      this.rubles.amount,
      this.debit.account,
      this.credit.account,
      this.employee,
      this.employeePhone,
      this.notify,
      this.notifyPhone,
      this.notifyEmail,
    ];
  }

  protected override updateModel(order: CurrencyConversionDocument): void {
    order.setProduct([...this.debit.account.ListItems, ...this.credit.account.ListItems]);
    order.DebitAccId = this.debit.account.CurrentValue?.Id;
    order.CreditAccId = this.credit.account.CurrentValue?.Id;
    order.AmountDebit = this.debit.amount.CurrentValue;
    order.AmountCredit = this.credit.amount.CurrentValue;
    order.Employee = this.employee.CurrentValue ?? '';
    order.EmployeePhone = this.employeePhone.CurrentValue ?? '';
    order.NotifyReceiverEnabled = this.notify.CurrentValue;
    order.NotifyReceiverPhone = this.notifyPhone.CurrentValue ?? '';
    order.NotifyReceiverEmail = this.notifyEmail.CurrentValue ?? '';
    order.DealType = 'FromBank';
    order.RequestRateType = order.TransferType = order.CreditType = '0';
  }

  private toConversionRequest(): ConversionRequest | null {
    const amount = this.foreign.amount.CurrentValue;
    if (!amount || !this.Currency) {
      return null;
    }
    const currency = CurrencyCodes.numericOf(this.Currency) ?? this.Currency;
    const codeOf = (side: Side) => (side === this.foreign ? currency : rubleCode);
    return { debit_currency: codeOf(this.debit), credit_currency: codeOf(this.credit), amount, currency };
  }

  private offerAccountsInCurrency(): void {
    const { account } = this.foreign;
    account.ListItems = this.foreignAccounts.filter(
      ({ Currency }) => !this.Currency || Currency === this.Currency,
    );
    if (account.CurrentValue?.Currency !== this.Currency) {
      account.resetValue();
    }
  }
}

function createSide(side: 'Debit' | 'Credit', label: string): Side {
  return {
    account: new SelectProductControlModel<ProductSelectItem>(`${side}AccId`, null, [], {
      label,
      placeholder: 'Выберите счёт',
      required: true,
    }),
    amount: new AmountControlModel(`Amount${side}`, null, { required: true }),
  };
}

function phoneField(name: string, label: string, required: boolean): PhoneControlModel {
  return new PhoneControlModel(name, '', {
    label,
    required,
    customValidators: [AppValidators.validatePhone(true)],
  });
}
