import { Subject, merge, startWith } from 'rxjs';
import { DocumentEndpoints } from '@/core/settings';
import { linkify, startsWithAny } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import type { Contragent, PaymentTemplate } from '@/documents';
import { AccountModel, SwitchState } from '@/products';
import type { ControlModel } from '@/ui/forms';
import type { DictionaryItem, RussianBankItem } from '@/user';
import { CreditFields, PaymentOrderFormBase, toCodeItem } from '../orders';
import type { OrderSetup, PaymentOrderModelBase } from '../orders';
import { offerBudgetCodes, offerStats } from './budget-codes';
import type { BudgetDictionaries } from './budget-codes';
import { CurrencyOperationControlModel } from './currency-operation';
import { DestinationFields } from './destination-fields';
import { findOtherForm, isBudgetKind, toFormKind } from './form-kinds';
import type { FormKind } from './form-kinds';
import { NoticeFields } from './notice-fields';
import { PayeeFields } from './payee-fields';
import { payerLine } from './payer-line';
import { PaymentCodeControlModel } from './payment-code';
import { PurposeFields } from './purpose-fields';
import { SendingFields } from './sending-fields';
import type { SendingChoices } from './sending-fields';
import { ThirdPartyFields, withoutThirdParty } from './third-party-fields';

/** What the bank knows and the form needs. */
export interface PaymentOrderSetup extends OrderSetup, SendingChoices {
  readonly kind: FormKind;
  /** The payees that the form offers. */
  readonly directory: readonly Contragent[];
  readonly banks: readonly RussianBankItem[];
  readonly currencyOperations: readonly DictionaryItem[];
  readonly budget?: BudgetDictionaries;
}

/** Payments through accounts of this kind go to people. */
const salaryAccounts = '30232';

/** What the bank itself writes when it fills a business card. Such an order can only be sent again as it is. */
const cardReplenishment = 'Зачисление денежных средств на счет бизнес-карты, без НДС';
const cardReplenishmentVat = '4084';

/**
 * The form of a payment order in rubles: to companies and people, or taxes and customs. Each concern has its fields in
 * a part of its own; how the parts act on each other stands in `followChanges`.
 */
export class TransferPaymentOrderFormModel extends PaymentOrderFormBase {
  /** Whatever is done with the order, its own page follows, which reads what can be done next. */
  override NeedRefreshButtons = false;

  /** The payee's account belongs in the form of another kind. */
  readonly Redirect = new Subject<FormKind>();
  /** The user goes on in the form for the order's new kind of payee, and takes the order along. */
  readonly RedirectForm = new Subject<PaymentOrderModelBase>();

  // The parts exist from `initialize` on
  destination!: DestinationFields;
  payee!: PayeeFields;
  code!: PaymentCodeControlModel;
  operation!: CurrencyOperationControlModel;
  purpose!: PurposeFields;
  thirdParty?: ThirdPartyFields;
  credits!: CreditFields;
  sending!: SendingFields;
  readonly notice = new NoticeFields();

  private setup!: PaymentOrderSetup;
  /** The number of an order that is being changed; new ones get theirs from the bank. */
  private docNumber?: string;
  private kpp = '';

  override initialize(setup: PaymentOrderSetup): void {
    const { docSettings, kind, organization } = setup;
    this.setup = setup;
    this.kpp = this.toKpp(organization.KPP);
    this.destination = new DestinationFields(setup.banks, this.IsBudget, setup.directory.length > 0);
    this.payee = new PayeeFields(kind, setup.directory, this.destination);
    this.code = new PaymentCodeControlModel(docSettings);
    this.operation = new CurrencyOperationControlModel(docSettings, setup.currencyOperations.map(toCodeItem));
    this.purpose = new PurposeFields(this.amount, setup.vatKinds, this.IsBudget);
    this.credits = new CreditFields(setup);
    this.sending = new SendingFields(setup);
    if (this.IsBudget && !PaymentFormSettings.Instance.Form.DisallowThirdPartyPayments) {
      this.thirdParty = new ThirdPartyFields(this.purpose.text, { Inn: organization.INN, Kpp: this.kpp });
    }
    this.followChanges();
    super.initialize(setup);
    this.attachPayee();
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
    order.NdsTypeId = isBudgetKind(kind) ? order.NdsTypeId : undefined;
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
    super.fromModel(order);
    this.docNumber = order.DocNumber;
    const { AdditionalKpp, INN } = this.setup.organization;
    if (order.Kpp && order.Inn === INN && AdditionalKpp.includes(order.Kpp)) {
      this.kpp = order.Kpp;
    }
    this.payee.fill(order.Contragent);
    this.destination.fill(order.CorrDirection, this.payee.Contragent?.Accounts ?? []);
    this.purpose.fill(withoutThirdParty(order), order.NdsTypeId);
    this.operation.fill(order);
    this.code.setValue(order.Uin, true, false);
    this.thirdParty?.fill(order);
    this.credits.fill(order.CreditContractNum);
    this.notice.fill(order);
    this.sending.fill(order);
    if (order.Description?.includes(cardReplenishment)) {
      this.purpose.vat.setValue(cardReplenishmentVat, false, false);
      this.setFormReadonly(true, false);
    }
  }

  override setFormReadonly(readonly: boolean, emitEvent = true): void {
    super.setFormReadonly(readonly, emitEvent);
    this.payee.requisites.setFormReadonly(readonly, emitEvent);
  }

  protected override getControls(): ControlModel[] {
    return [
      ...super.getControls(),
      ...(this.payee.name ? [this.payee.name] : []),
      ...this.destination.controls,
      this.code,
      this.operation,
      this.purpose.text,
      this.purpose.vat,
      ...(this.thirdParty?.controls ?? []),
      ...this.credits.controls,
      ...(this.Notify ? this.notice.controls : []),
      ...this.sending.controls,
    ];
  }

  protected override updateModel(order: PaymentOrderModelBase): void {
    super.updateModel(order);
    this.payee.write(order.Contragent);
    this.destination.write(order.CorrDirection);
    order.CorrType = this.ContragentType;
    order.Inn = this.setup.organization.INN;
    order.Kpp = this.kpp;
    order.FullName = payerLine(this.setup.organization, this.setup.docSettings, {
      kind: this.ContragentType,
      amount: order.Amount,
      from: order.AccNumber,
      to: order.CorrDirection.CorrAccNumber,
      stat: order.Contragent.Stat,
    });
    order.DocNumber = this.docNumber;
    order.Description = this.purpose.toText();
    order.NdsTypeId = PaymentFormSettings.Instance.Form.NoNdsTypeIdInRequest ? undefined : this.purpose.vatId;
    order.Uin = this.code.CurrentValue ?? '';
    this.sending.write(order);
    order.CreditContractNum = this.credits.contract;
    this.operation.write(order);
    this.thirdParty?.write(order);
    if (this.Notify) {
      this.notice.write(order);
    }
  }

  /** What one part does to another, in this order: a later line may rely on the earlier ones. */
  private followChanges(): void {
    const { code, destination, operation, payee, purpose, thirdParty } = this;
    const { budget } = this.setup;
    const field = (name: string) => payee.requisites.getControl<ControlModel<string | null>>(name);
    const followCode = () =>
      code.follow({
        isBudget: this.IsBudget,
        account: destination.account.CurrentValue,
        kbk: field('Kbk')?.CurrentValue,
        stat: field('Stat')?.CurrentValue,
      });

    destination.account.ValueChanges.subscribe((account) => operation.follow(account));
    operation.ValueChanges.subscribe((named) =>
      purpose.setOperation(operation.Control.disabled ? null : named),
    );
    destination.account.ValueChanges.pipe(startWith(undefined)).subscribe(followCode);
    if (budget) {
      merge(field('Kbk')!.ValueChanges, field('Stat')!.ValueChanges).subscribe(followCode);
      field('Stat')!.ValueChanges.subscribe((stat) => thirdParty?.followStat(stat));
      thirdParty?.enabled.ValueChanges.subscribe((enabled) =>
        offerStats(payee.requisites, budget.stats, enabled),
      );
    }
    merge(destination.account.ValueChanges, destination.bik.ValueChanges).subscribe(() => this.checkKind());
    this.account.Control.valueChanges.subscribe((source) => {
      const product = source?.ProductModel;
      this.notice.allowSms(product instanceof AccountModel && product.SmsInformOn === SwitchState.On);
    });
  }

  /** The form is valid only with the payee's requisites. */
  private attachPayee(): void {
    this.Form.setControl('Contragent', this.payee.requisites.Form);
  }

  /** The budget wants a "0" where there is none. */
  private toKpp(kpp: string): string {
    const isGiven = !!kpp && kpp !== '0';
    return isGiven ? kpp : this.IsBudget ? '0' : '';
  }
}
