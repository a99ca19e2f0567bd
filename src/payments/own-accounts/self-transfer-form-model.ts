import { merge } from 'rxjs';
import { ContragentType, PaymentFormSettings, renewItem } from '@/documents';
import { AccountSubType, ProductDepositModel, ProductSelectItem } from '@/products';
import type { AccountModel, ProductBaseModel } from '@/products';
import {
  AppValidators,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  TextAreaControlModel,
} from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import {
  CreditFields,
  DocDateControlModel,
  PaymentOrderFormBase,
  UrgenttypeDef,
  createRevenueType,
  findKindWithoutVat,
} from '../orders';
import type { OrderSetup, PaymentOrderModelBase } from '../orders';
import { AfterHoursConsentControlModel } from '../orders/after-hours-consent';
import { depositLimits, depositRoom } from '../orders/deposit-limits';
import { ExecDocAmountControlModel } from '../orders/exec-doc-amount';
import { warnOfOverdraft } from '../orders/overdraft-warning';
import {
  depositPurpose,
  isSalaryAccount,
  isTransferPurpose,
  readSalaryKind,
  salaryKinds,
  salaryPriority,
  salaryPurpose,
  transferPurpose,
} from './transfer-purpose';

export interface SelfTransferSetup extends OrderSetup {
  /** Accounts for salaries can be paid too. */
  readonly includeSalaryAccs?: boolean;
  /** Offered after the accounts. */
  readonly deposits?: readonly ProductDepositModel[];
}

const consentHint = 'Мы обработаем Ваш платёж в послеоперационное время. Оплата комиссии согласно тарифу.';

/** The form of a transfer between the company's own accounts. */
export class SelfTransferFormModel extends PaymentOrderFormBase {
  readonly target = new SelectProductControlModel<ProductSelectItem>('CorrAccId', null, [], {
    required: true,
    label: 'Куда зачислить:',
    placeholder: 'Выберите счёт',
  });
  readonly purpose: TextAreaControlModel = new TextAreaControlModel('Description', '', {
    label: 'Назначение платежа',
    required: true,
    customValidators: [AppValidators.minMaxLengthForPrefillControl(0, 210, () => this.withheld?.mark.length)],
  });
  /** Asked for only when the target is an account for salaries. */
  readonly salaryKind = new SelectControlModel(
    'SalaryPaymentType',
    null,
    salaryKinds.map((kind) => new SelectItem(kind, kind)),
    { label: 'Вид платежа', required: true, disabled: true },
  );

  // These parts are created by `initialize`.
  credits!: CreditFields;
  // Those that the settings may leave out
  date?: DocDateControlModel;
  revenueType?: SelectControlModel;
  withheld?: ExecDocAmountControlModel;
  consent?: AfterHoursConsentControlModel;

  private setup!: SelfTransferSetup;
  /** What can be paid, the paying account included. */
  private targets: readonly ProductSelectItem[] = [];
  private priority = UrgenttypeDef;
  /** What the form itself wrote as the purpose. The user's own words stay. */
  private ownPurpose = '';

  /** There is something to pay from, and something else to be paid. */
  get HasAccounts(): boolean {
    return this.SrcProducts.some((source) => this.targets.some(({ Id }) => Id !== source.Id));
  }

  override initialize(setup: SelfTransferSetup): void {
    this.setup = setup;
    this.credits = new CreditFields(setup);
    if (PaymentFormSettings.Instance.Form.UseDocDateInSimpleForm) {
      this.date = new DocDateControlModel(setup.docSettings);
    }
    this.revenueType = createRevenueType(setup.revenueTypes);
    this.withheld = ExecDocAmountControlModel.create(this.amount, this.revenueType);
    this.consent = AfterHoursConsentControlModel.create(setup.docSettings, consentHint);
    const targets = [...setup.ownAccounts, ...(setup.deposits ?? [])];
    // The lists of products may be older than what the bank sends with the form.
    this.targets = ProductSelectItem.prepareBaseData(
      targets.filter((product) => this.currencyFilter(product) && this.canBePaid(product)),
    ).map((item) => renewItem(item, setup.products));
    super.initialize(setup);
    warnOfOverdraft(this, setup.overdrafts);
    this.followChanges();
    this.describe();
    this.offerButtons(setup.canSign, ['save_and_sign', 'only_save'], ['send_to_signing']);
  }

  override renewProducts(products: readonly ProductBaseModel[]): void {
    const renew = (item: ProductSelectItem) => renewItem(item, products);
    const target = this.target.CurrentValue;
    this.targets = this.targets.map(renew);
    this.target.ListItems = this.target.ListItems.map(renew);
    // Silently, since nobody has chosen another account.
    this.target.setSilently(target && renew(target));
    super.renewProducts(products);
  }

  setPriority(priority: string): void {
    this.priority = priority;
  }

  override setTgtId(id?: string, untouched = false): void {
    this.chooseTarget(({ Id }) => Id === id, untouched);
  }

  override setTgtfromAccNum(number?: string, untouched = false): void {
    this.chooseTarget(({ Number }) => Number === number, untouched);
  }

  override fromModel(order: PaymentOrderModelBase): void {
    // First, so that no account is chosen that the order doesn't name.
    this.modelBaseValue = order;
    this.target.setValue(null);
    super.fromModel(order);
    this.setTgtId(order.CorrAccId);
    if (!this.target.CurrentValue) {
      this.setTgtfromAccNum(order.CorrDirection.CorrAccNumber);
    }
    this.revenueType?.prefillCode(order.RevenueTypeCode);
    this.withheld?.fill(order);
    this.purpose.setValue(this.withheld?.withoutMark(order.Description) ?? order.Description);
    const purpose = this.purpose.CurrentValue ?? '';
    if (isTransferPurpose(purpose, this.vatPhrase)) {
      this.ownPurpose = purpose;
    }
    this.salaryKind.prefill(readSalaryKind(order.Description));
    this.priority = order.Urgenttype;
    this.credits.fill(order.CreditContractNum);
    this.date?.fill(order.DocDate);
    this.consent?.fill(order);
  }

  override reset(): void {
    super.reset();
    this.priority = UrgenttypeDef;
    this.date?.prefill(new Date());
    this.describe(true);
  }

  protected override getControls(): ControlModel[] {
    return [
      ...super.getControls(),
      this.target,
      this.salaryKind,
      this.purpose,
      ...this.credits.controls,
      ...[this.date, this.revenueType, this.withheld, this.consent].filter((field) => !!field),
    ];
  }

  protected override updateModel(order: PaymentOrderModelBase): void {
    super.updateModel(order);
    const { organization, vatKinds } = this.setup;
    const target = this.target.CurrentValue;
    const isSelf = PaymentFormSettings.Instance.Form.UseCorrTypeSelf;
    order.CorrType = isSelf ? ContragentType.SELF : ContragentType.UL;
    order.CorrAccId = isSelf ? target?.Id : undefined;
    order.CorrDirection.CorrAccNumber = target?.Number;
    order.CorrDirection.CorrBankBik = target?.BankingInformation?.bic;
    order.Contragent.Inn = organization.INN;
    order.Contragent.Kpp = organization.KPP;
    order.Contragent.Fullname = organization.FullName;
    order.Description = this.purpose.CurrentValue ?? '';
    order.NdsTypeId = findKindWithoutVat(vatKinds)?.Id ?? this.modelBaseValue?.NdsTypeId;
    order.Urgenttype = this.priority;
    order.CreditContractNum = this.credits.contract || undefined;
    order.DocDate = this.date?.CurrentValue ?? new Date();
    order.RevenueTypeCode = (this.revenueType?.CurrentValue as string | null) ?? undefined;
    order.AcceptCli = this.consent?.CurrentValue;
    this.withheld?.write(order);
  }

  private get vatPhrase(): string | undefined {
    return PaymentFormSettings.Instance.Form.NoNdsInDescriptionSelf
      ? ''
      : findKindWithoutVat(this.setup.vatKinds)?.NdsTemplate;
  }

  private get deposit(): ProductDepositModel | undefined {
    const product = this.target.CurrentValue?.ProductModel;
    return product instanceof ProductDepositModel ? product : undefined;
  }

  private canBePaid(product: AccountModel | ProductDepositModel): boolean {
    const SubType = product instanceof ProductDepositModel ? undefined : product.SubType;
    const types = [AccountSubType.Operating, AccountSubType.Card];
    const allowed = this.setup.includeSalaryAccs ? [...types, AccountSubType.Salary] : types;
    return (
      !PaymentFormSettings.Instance.Form.FilterAccountsBySubType || (!!SubType && allowed.includes(SubType))
    );
  }

  private chooseTarget(fits: (product: ProductSelectItem) => boolean, untouched: boolean): void {
    const product = this.target.ListItems.find(fits);
    if (product) {
      this.target.setValue(product, true, !untouched);
    }
  }

  private followChanges(): void {
    merge(this.account.ValueChanges, this.target.ValueChanges).subscribe(() => this.keepApart());
    this.target.ValueChanges.subscribe(() => this.followTarget());
    this.account.ValueChanges.subscribe(() => this.describe());
    this.salaryKind.ValueChanges.subscribe((kind) => {
      if (kind && !this.salaryKind.Control.disabled) {
        this.priority = kind === 'Зарплата' ? salaryPriority : UrgenttypeDef;
        this.describe(true);
      }
    });
    this.withheld?.ValueChanges.subscribe(() => this.purpose.Control.updateValueAndValidity());
    // Last, so that a target which is chosen now is followed like any other.
    this.keepApart();
  }

  /**
   * Each side's list leaves out the other side's account, and the only one left is chosen. With two accounts that would
   * leave no way to turn the transfer round, so both can pay then; the paying account never changes by itself. What a
   * document leaves empty stays so: the account that it names may be closed, and another one isn't meant.
   */
  private keepApart(): void {
    const isNew = !this.modelBaseValue;
    const [source, target] = [this.account.CurrentValue, this.target.CurrentValue];
    const targets = this.targets.filter(({ Id }) => Id !== source?.Id);
    const sources = this.SrcProducts.filter(({ Id }) => Id !== target?.Id);
    this.target.ListItems = targets;
    this.account.ListItems = sources.length > 1 ? sources : this.SrcProducts;
    if (source && (target ? target.Id === source.Id : isNew && targets.length === 1)) {
      this.target.prefill(targets.length === 1 ? targets[0] : null);
    } else if (isNew && target && !source && sources.length === 1) {
      this.account.prefill(sources[0]);
    }
  }

  private followTarget(): void {
    const isSalary =
      PaymentFormSettings.Instance.Form.UseSalaryPayments &&
      isSalaryAccount(this.target.CurrentValue?.Number);
    const isLeft = !isSalary && !this.salaryKind.Disabled;
    if (isSalary === this.salaryKind.Disabled) {
      this.priority = UrgenttypeDef;
      this.salaryKind.setSilently(null);
      this.salaryKind.setEnableState(isSalary);
    }
    this.consent?.followBank(this.target.CurrentValue?.BankingInformation?.bic);
    if (this.setup.deposits?.length) {
      this.checkAsDeposit();
    }
    // What speaks of a salary fits no other account, and the bank may have its own words for a deposit.
    const isSalaryLeft = isLeft && !!readSalaryKind(this.purpose.CurrentValue ?? '');
    this.describe(isSalaryLeft || !!(this.deposit && depositPurpose(this.deposit)));
  }

  /** The limits of a deposit hold for the amount only while it is the target. A full one takes nothing, nor does one with a limit of 0. */
  private checkAsDeposit(): void {
    const { deposit } = this;
    const room = deposit?.MaxAmountAfterReplenishment === 0 ? 0 : deposit && depositRoom(deposit);
    const isFull = room === 0;
    // A locked field shows no message, so the hint has to explain it.
    const isTold = isFull || (!!room && PaymentFormSettings.Instance.Form.ShowMaxAmountTip);
    this.amount.replaceOptions({
      customValidators: deposit ? depositLimits(deposit, room).customValidators : [],
      hint: isTold ? `Максимальная сумма перевода ${room.toLocaleString('ru')} рублей` : '',
      readonly: isFull,
    });
  }

  /** Writes the purpose, unless the user did and their words can stay. */
  private describe(always = false): void {
    const kind = this.salaryKind.CurrentValue as string | null;
    const current = this.purpose.CurrentValue ?? '';
    const [source, target] = [this.account.CurrentValue, this.target.CurrentValue];
    const purpose = this.salaryKind.Disabled
      ? (this.deposit && depositPurpose(this.deposit)) ||
        transferPurpose(source?.SmallNumber, target?.SmallNumber, this.vatPhrase)
      : kind
        ? salaryPurpose(kind, current)
        : '';
    if (always || !current || current === this.ownPurpose) {
      this.ownPurpose = source || target ? purpose : '';
      this.purpose.prefill(this.ownPurpose);
    }
  }
}
