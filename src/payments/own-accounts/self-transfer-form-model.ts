import { merge, startWith } from 'rxjs';
import { ContragentType, PaymentFormSettings } from '@/documents';
import { AccountSubType, ProductSelectItem } from '@/products';
import type { AccountModel } from '@/products';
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
import {
  isSalaryAccount,
  readSalaryKind,
  salaryKinds,
  salaryPurpose,
  transferPurpose,
} from './transfer-purpose';

export interface SelfTransferSetup extends OrderSetup {
  /** Accounts for salaries can be paid too. */
  readonly includeSalaryAccs?: boolean;
}

/** The priority of salaries. */
const salaryPriority = '3';

/** The form of a transfer between the company's own accounts. */
export class SelfTransferFormModel extends PaymentOrderFormBase {
  readonly target = new SelectProductControlModel<ProductSelectItem>('CorrAccId', null, [], {
    required: true,
    label: 'Куда зачислить:',
    placeholder: 'Выберите счёт',
  });
  readonly purpose = new TextAreaControlModel('Description', '', {
    label: 'Назначение платежа',
    required: true,
    customValidators: [AppValidators.minMaxLength(0, 210)],
  });
  /** Asked for only when the target is an account for salaries. */
  readonly salaryKind = new SelectControlModel(
    'SalaryPaymentType',
    null,
    salaryKinds.map((kind) => new SelectItem(kind, kind)),
    { label: 'Вид платежа', required: true, disabled: true },
  );

  // They exist from `initialize` on
  credits!: CreditFields;
  date!: DocDateControlModel;
  revenueType?: SelectControlModel;

  private setup!: SelfTransferSetup;
  /** The accounts that can be paid, the paying one included. */
  private targets: readonly ProductSelectItem[] = [];
  /** The number of a transfer that is being changed; new ones get theirs from the bank. */
  private docNumber?: string;
  private priority = UrgenttypeDef;
  /** What the form itself wrote as the purpose. The user's own words stay. */
  private ownPurpose = '';

  override initialize(setup: SelfTransferSetup): void {
    this.setup = setup;
    this.credits = new CreditFields(setup);
    this.date = new DocDateControlModel(setup.docSettings);
    this.revenueType = createRevenueType(setup.revenueTypes);
    this.targets = ProductSelectItem.prepareBaseData(
      setup.ownAccounts.filter((account) => this.currencyFilter(account) && this.canBePaid(account)),
    );
    super.initialize(setup);
    this.followChanges();
    this.describe();
    this.offerButtons(setup.canSign, ['save_and_sign', 'only_save'], ['send_to_signing']);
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
    super.fromModel(order);
    this.docNumber = order.DocNumber;
    this.setTgtId(order.CorrAccId);
    if (!this.target.CurrentValue) {
      this.setTgtfromAccNum(order.CorrDirection.CorrAccNumber);
    }
    this.purpose.setValue(order.Description);
    this.salaryKind.setValue(readSalaryKind(order.Description), true, false);
    this.priority = order.Urgenttype;
    this.credits.fill(order.CreditContractNum);
    this.date.setValue(order.DocDate ?? new Date());
    this.revenueType?.setValue(order.RevenueTypeCode, true, false);
  }

  protected override getControls(): ControlModel[] {
    return [
      ...super.getControls(),
      this.target,
      this.salaryKind,
      this.purpose,
      ...this.credits.controls,
      this.date,
      ...(this.revenueType ? [this.revenueType] : []),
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
    order.NdsTypeId = findKindWithoutVat(vatKinds)?.Id;
    order.Urgenttype = this.priority;
    order.CreditContractNum = this.credits.contract || undefined;
    order.DocNumber = this.docNumber;
    order.DocDate = this.date.CurrentValue ?? new Date();
    order.RevenueTypeCode = (this.revenueType?.CurrentValue as string | null) ?? undefined;
  }

  private canBePaid({ SubType }: AccountModel): boolean {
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
    merge(this.account.ValueChanges, this.target.ValueChanges)
      .pipe(startWith(undefined))
      .subscribe(() => this.keepApart());
    this.target.ValueChanges.subscribe(() => this.followTarget());
    this.account.ValueChanges.subscribe(() => this.describe());
    this.salaryKind.ValueChanges.subscribe((kind) => {
      if (kind && !this.salaryKind.Control.disabled) {
        this.priority = kind === 'Зарплата' ? salaryPriority : UrgenttypeDef;
        this.describe(true);
      }
    });
  }

  /**
   * Each side's list leaves out the other side's account, and the only one left is chosen. With two accounts that would
   * leave no way to turn the transfer round, so both can pay then; the paying account never changes by itself.
   */
  private keepApart(): void {
    const [source, target] = [this.account.CurrentValue, this.target.CurrentValue];
    const targets = this.targets.filter(({ Id }) => Id !== source?.Id);
    const sources = this.SrcProducts.filter(({ Id }) => Id !== target?.Id);
    this.target.ListItems = targets;
    this.account.ListItems = sources.length > 1 ? sources : this.SrcProducts;
    if (source && (target ? target.Id === source.Id : targets.length === 1)) {
      this.target.setValue(targets.length === 1 ? targets[0] : null, true, false);
    } else if (target && !source && sources.length === 1) {
      this.account.setValue(sources[0], true, false);
    }
  }

  private followTarget(): void {
    const isSalary =
      PaymentFormSettings.Instance.Form.UseSalaryPayments &&
      isSalaryAccount(this.target.CurrentValue?.Number);
    const isLeft = !isSalary && !this.salaryKind.Disabled;
    if (isSalary === this.salaryKind.Disabled) {
      this.priority = UrgenttypeDef;
      this.salaryKind.setValue(null, false, false);
      this.salaryKind.setEnableState(isSalary);
    }
    // What speaks of a salary fits no other account.
    this.describe(isLeft && !!readSalaryKind(this.purpose.CurrentValue ?? ''));
  }

  /** Writes the purpose, unless the user did and their words can stay. */
  private describe(always = false): void {
    const kind = this.salaryKind.CurrentValue as string | null;
    const current = this.purpose.CurrentValue ?? '';
    const { NoNdsInDescriptionSelf } = PaymentFormSettings.Instance.Form;
    const [source, target] = [this.account.CurrentValue, this.target.CurrentValue];
    const purpose = this.salaryKind.Disabled
      ? transferPurpose(
          source?.SmallNumber,
          target?.SmallNumber,
          NoNdsInDescriptionSelf ? '' : findKindWithoutVat(this.setup.vatKinds)?.NdsTemplate,
        )
      : kind
        ? salaryPurpose(kind, current)
        : '';
    if (always || !current || current === this.ownPurpose) {
      this.ownPurpose = source || target ? purpose : '';
      this.purpose.setValue(this.ownPurpose, true, false);
    }
  }
}
