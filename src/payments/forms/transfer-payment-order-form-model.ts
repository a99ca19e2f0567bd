import { Subject, merge, startWith } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints } from '@/core/settings';
import { linkify, startsWithAny } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import type { Contragent, ContragentFormModelBase, DocumentSettings, PaymentTemplate } from '@/documents';
import { AccountModel, SwitchState } from '@/products';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem, RussianBankItem } from '@/user';
import { CreditFields, PaymentOrderFormBase, UrgenttypeDef, replaceVatPhrase, toCodeItem } from '../orders';
import type { OrderSetup, PaymentOrderModelBase } from '../orders';
import { AfterHoursConsentControlModel } from '../orders/after-hours-consent';
import { ExecDocAmountControlModel } from '../orders/exec-doc-amount';
import { warnOfOverdraft } from '../orders/overdraft-warning';
import { createContragentRequisitesForm } from '../payees';
import { offerBudgetCodes, offerStats } from './budget-codes';
import type { BudgetDictionaries } from './budget-codes';
import { CurrencyOperationControlModel } from './currency-operation';
import { DestinationFields } from './destination-fields';
import { findOtherForm, isBudgetKind, offeredPayees, toFormKind } from './form-kinds';
import type { FormKind } from './form-kinds';
import { NoticeFields } from './notice-fields';
import { PayeeFields } from './payee-fields';
import { PayerFields } from './payer-fields';
import { PaymentCodeControlModel } from './payment-code';
import { PurposeFields } from './purpose-fields';
import { SalaryFields } from './salary-fields';
import { SendingFields } from './sending-fields';
import type { SendingChoices } from './sending-fields';
import { ThirdPartyFields, isForThirdParty, withoutThirdParty } from './third-party-fields';

/** What the bank knows and the form needs. */
export interface PaymentOrderSetup extends OrderSetup, SendingChoices {
  readonly kind: FormKind;
  /** The payees that the form offers, unless they didn't come: others can be typed. */
  readonly directory?: readonly Contragent[];
  readonly banks: readonly RussianBankItem[];
  readonly currencyOperations: readonly DictionaryItem[];
  readonly budget?: BudgetDictionaries;
  /** The numbers of the accounts with a subscription to SMS, at banks that list those apart. Unknown if absent. */
  readonly smsAccounts?: readonly string[];
}

/** Payments through accounts of this kind go to people. */
const salaryAccounts = '30232';

/** What the bank itself writes when it fills a business card. Such an order can only be sent again as it is. */
const cardReplenishment = 'Зачисление денежных средств на счет бизнес-карты, без НДС';
const cardReplenishmentVat = '4084';

const consentHint = 'Мы обработаем Ваш платеж в послеоперационное время. Оплата комиссии согласно тарифу.';

/**
 * The form of a payment order in rubles: to companies and people, or taxes and customs. Each concern has its fields in
 * a part of its own; how the parts act on each other stands in `followChanges`.
 */
export class TransferPaymentOrderFormModel extends PaymentOrderFormBase {
  /** Whatever is done with the order, its own page follows, which reads what can be done next. */
  override NeedRefreshButtons = false;

  /** The form mirrors the paper order: see `payments/classic`. */
  readonly FormClassic: boolean = false;

  /** The payee's account belongs in the form of another kind. */
  readonly Redirect = new Subject<FormKind>();
  /** The user goes on in the form for the order's new kind of payee, and takes the order along. */
  readonly RedirectForm = new Subject<PaymentOrderModelBase>();

  // The parts exist from `initialize` on
  destination!: DestinationFields;
  payee!: PayeeFields;
  payer!: PayerFields;
  code!: PaymentCodeControlModel;
  operation!: CurrencyOperationControlModel;
  purpose!: PurposeFields;
  thirdParty?: ThirdPartyFields;
  credits!: CreditFields;
  sending!: SendingFields;
  salary!: SalaryFields;
  withheld?: ExecDocAmountControlModel;
  consent?: AfterHoursConsentControlModel;
  readonly notice = new NoticeFields();

  private setup!: PaymentOrderSetup;

  override initialize(setup: PaymentOrderSetup): void {
    const { docSettings, kind, organization } = setup;
    this.setup = setup;
    this.destination = new DestinationFields(setup.banks, this.IsBudget, setup.directory?.length !== 0);
    this.payee = new PayeeFields(kind, setup.directory, this.destination, (of) => this.createRequisites(of));
    this.payer = new PayerFields(organization, docSettings, this.IsBudget);
    this.code = new PaymentCodeControlModel(docSettings);
    this.operation = new CurrencyOperationControlModel(docSettings, setup.currencyOperations.map(toCodeItem));
    this.sending = new SendingFields(setup);
    this.sending.date.Visible = this.isDateAsked;
    this.withheld = ExecDocAmountControlModel.create(this.amount, this.sending.revenueType);
    this.purpose = new PurposeFields(this.amount, setup.vatKinds, this.IsBudget, this.withheld);
    this.salary = new SalaryFields(organization, this.purpose, this.sending.priority);
    this.credits = new CreditFields(setup);
    this.consent = AfterHoursConsentControlModel.create(docSettings, consentHint);
    if (this.IsBudget && !PaymentFormSettings.Instance.Form.DisallowThirdPartyPayments) {
      this.thirdParty = new ThirdPartyFields(this.purpose.text, this.payer.own);
    }
    this.followChanges();
    super.initialize(setup);
    this.attachPayee();
    warnOfOverdraft(this, setup.overdrafts);
    if (setup.budget) {
      offerBudgetCodes(this.payee.requisites, setup.budget);
    }
    const { BtnActionsCanSign, BtnActionsCanNotSign } = DocumentEndpoints.Instance.DocumentOptions;
    this.offerButtons(setup.canSign, BtnActionsCanSign, BtnActionsCanNotSign);
  }

  /** The kind of payee that the form is for. */
  get ContragentType(): FormKind {
    return this.payee.kind;
  }

  /** Taxes and customs. */
  get IsBudget(): boolean {
    return isBudgetKind(this.setup.kind);
  }

  get DocSettings(): DocumentSettings {
    return this.setup.docSettings;
  }

  /** The date stands with the payee, not among the additional fields. */
  get isDateWithPayee(): boolean {
    const { UseDocDateInSimpleForm } = PaymentFormSettings.Instance.Form;
    return this.FormClassic || !UseDocDateInSimpleForm || this.sending.hasOwnDate();
  }

  override get allFields(): readonly ControlModel[] {
    return [...this.Controls, ...this.payee.requisites.Controls];
  }

  /** The bank can tell the payee. */
  get Notify(): boolean {
    return this.setup.docSettings.Notify;
  }

  /** Payments to people cost a commission; so do those through an account for salaries that isn't the company's. */
  override get CommissionError(): boolean {
    const { docSettings, ownAccounts } = this.setup;
    const account = this.destination.account.CurrentValue;
    const isOwn = ownAccounts.some(({ Number }) => Number === account);
    return (
      startsWithAny(account, docSettings.ContoCorrAccFl) ||
      (startsWithAny(account, [salaryAccounts]) && ownAccounts.length > 0 && !isOwn)
    );
  }

  /** Markup with links. */
  get agreeRuleTextWithUrl(): string {
    return linkify(
      this.setup.docSettings.AgreeRulesText ||
        'За перевод денежных средств на счета физических лиц возможно взимание комиссии по тарифам Банка',
    );
  }

  /** The order goes through the urgent transfer service, at a higher price. */
  get ShowCommissionWarning(): boolean {
    const bank = this.destination.bik.Bank;
    return this.sending.isUrgent && !!bank && bank.Uercode !== '0';
  }

  /** Counts the characters of the payee's name under its field. */
  setControlsWithCounter(withCounter: boolean): void {
    this.payee.name?.setOptions({ withCounter });
  }

  /** Makes the fields that hold something show what is wrong with it. */
  markFilledControlsAsTouched(): void {
    this.allFields.forEach(({ Control }) => Control.value && Control.markAsTouched());
  }

  /** Offers the payees of the directory as the bank has them now. True when the payee's account has changed there. */
  offerPayees(directory: readonly Contragent[]): boolean {
    return this.payee.offer(offeredPayees(this.setup.kind, directory));
  }

  /** Looks whether the payee's account belongs in another form. */
  checkKind(): void {
    const { account, bik } = this.destination;
    if (account.CurrentValue && account.Control.valid && bik.Control.valid && bik.Bank) {
      const other = findOtherForm(this.ContragentType, account.CurrentValue, bik.Bank);
      if (other !== undefined) {
        this.Redirect.next(other);
      }
    }
  }

  /** The order as another form goes on with it. */
  toOtherForm(kind: FormKind): PaymentOrderModelBase {
    const order = this.toModel()!;
    order.CorrType = kind;
    if (isBudgetKind(kind)) {
      // That form doesn't ask how and when the bank is to pay.
      order.Sendtype = PaymentFormSettings.Instance.Form.SendTypesDef;
      order.Urgenttype = UrgenttypeDef;
    }
    if (isBudgetKind(kind) || this.purpose.hasVat) {
      order.NdsTypeId = this.purpose.vatId;
    } else {
      // That taxes have no VAT says nothing of a company's.
      order.NdsTypeId = undefined;
      order.Description = replaceVatPhrase(order.Description ?? '', '', this.setup.vatKinds);
    }
    return order;
  }

  /** A template goes to the kind of payee that it is for; other documents to the one that the page is for. */
  override fromTemplate(template: PaymentTemplate, edit?: boolean): void {
    const order = template.DocumentDetail as PaymentOrderModelBase | undefined;
    if (order && !this.IsBudget) {
      this.payee.setKind(toFormKind(order.CorrType));
      this.attachPayee();
    }
    super.fromTemplate(template, edit);
  }

  override fromModel(order: PaymentOrderModelBase): void {
    if (this.IsBudget && !this.thirdParty && isForThirdParty(order)) {
      throw ErrorModel.notFound('Это оплата за третье лицо, а она сейчас недоступна.');
    }
    super.fromModel(order);
    this.payee.fill(order.Contragent, order.CorrDirection.CorrAccNumber);
    this.destination.fill(order.CorrDirection, this.payee.Contragent?.Accounts ?? []);
    this.sending.fill(order);
    this.withheld?.fill(order);
    this.purpose.fill(withoutThirdParty(order), order.NdsTypeId);
    this.operation.fill(order);
    this.code.prefill(order.Uin);
    this.thirdParty?.fill(order);
    this.payer.fill(order);
    this.credits.fill(order.CreditContractNum);
    this.notice.fill(order);
    this.consent?.fill(order);
    if (order.Description?.includes(cardReplenishment)) {
      this.purpose.vat.setSilently(cardReplenishmentVat);
      this.setFormReadonly(true, false);
    }
  }

  override reset(): void {
    super.reset();
    this.payee.reset();
    this.sending.date.prefill(new Date());
  }

  /** The fields that a payee of this kind has. */
  protected createRequisites(kind: FormKind): ContragentFormModelBase {
    return createContragentRequisitesForm(kind)!;
  }

  protected override getControls(): ControlModel[] {
    return [
      ...super.getControls(),
      ...(this.payee.name ? [this.payee.name] : []),
      ...this.destination.controls,
      this.code,
      this.operation,
      this.operation.contract,
      this.operation.term,
      ...this.payer.controls,
      this.purpose.text,
      this.purpose.vat,
      ...(this.thirdParty?.controls ?? []),
      ...this.credits.controls,
      ...(this.Notify ? this.notice.controls : []),
      ...this.sending.controls,
      ...[this.salary.kind, this.withheld, this.consent].filter((field) => !!field),
    ];
  }

  protected override updateModel(order: PaymentOrderModelBase): void {
    super.updateModel(order);
    this.payee.write(order.Contragent);
    this.destination.write(order.CorrDirection);
    order.CorrType = this.ContragentType;
    this.payer.write(order);
    order.Description = this.purpose.toText();
    this.withheld?.write(order);
    order.NdsTypeId = PaymentFormSettings.Instance.Form.NoNdsTypeIdInRequest ? undefined : this.purpose.vatId;
    order.Uin = this.code.CurrentValue ?? '';
    this.sending.write(order);
    order.CreditContractNum = this.credits.contract;
    this.operation.write(order);
    this.thirdParty?.write(order);
    order.AcceptCli = this.consent?.CurrentValue;
    if (this.Notify) {
      this.notice.write(order);
    }
  }

  /** What one part does to another, in this order: a later line may rely on the earlier ones. */
  protected followChanges(): void {
    const { account, amount, code, destination, operation, payee, payer, purpose, thirdParty } = this;
    const { budget, smsAccounts } = this.setup;
    const field = (name: string) => payee.requisites.getControl<ControlModel<string | null>>(name);
    const followCode = () =>
      code.follow({
        isBudget: this.IsBudget,
        account: destination.account.CurrentValue,
        kbk: field('Kbk')?.CurrentValue,
        stat: field('Stat')?.CurrentValue,
      });
    const followPayer = () =>
      payer.follow({
        kind: this.ContragentType,
        amount: amount.CurrentValue,
        from: account.CurrentValue?.Number,
        to: destination.account.CurrentValue,
        stat: field('Stat')?.CurrentValue ?? undefined,
      });

    destination.account.ValueChanges.subscribe((number) => operation.follow(number));
    operation.ValueChanges.subscribe((named) =>
      purpose.setOperation(operation.Control.disabled ? null : named),
    );
    destination.account.ValueChanges.pipe(startWith(undefined)).subscribe(followCode);
    merge(account.ValueChanges, amount.ValueChanges, destination.account.ValueChanges)
      .pipe(startWith(undefined))
      .subscribe(followPayer);
    if (budget) {
      field('Stat')!.ValueChanges.subscribe(followPayer);
      merge(field('Kbk')!.ValueChanges, field('Stat')!.ValueChanges).subscribe(followCode);
      field('Stat')!.ValueChanges.subscribe((stat) => thirdParty?.followStat(stat));
      thirdParty?.enabled.ValueChanges.subscribe((enabled) =>
        offerStats(payee.requisites, budget.stats, enabled),
      );
    }
    thirdParty?.controls.forEach(({ ValueChanges }) =>
      ValueChanges.subscribe(() => payer.followThirdParty(thirdParty.requisites)),
    );
    destination.bik.ValueChanges.subscribe((bik) => this.consent?.followBank(bik));
    merge(destination.account.ValueChanges, destination.bik.ValueChanges).subscribe(() => this.checkKind());
    account.Control.valueChanges.subscribe((source) => {
      const product = source?.ProductModel;
      const isInformed = product instanceof AccountModel && product.SmsInformOn === SwitchState.On;
      this.notice.allowSms(isInformed || !smsAccounts || smsAccounts.includes(product?.Number ?? ''));
    });
  }

  /** An order whose date isn't asked for is today's. */
  private get isDateAsked(): boolean {
    const hasBudgetCells = this.IsBudget || this.FormClassic;
    return !(this.isDateWithPayee && hasBudgetCells) || PaymentFormSettings.Instance.Form.UseDocDateControl;
  }

  /** The form is valid only with the payee's requisites. */
  private attachPayee(): void {
    this.Form.setControl('Contragent', this.payee.requisites.Form);
  }
}
