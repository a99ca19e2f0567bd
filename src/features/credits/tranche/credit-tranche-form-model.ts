import { computed, signal } from '@angular/core';
import { pluralForm } from '@/core/utilities';
import { BusinessProductTypeModel, DocumentFormModelBase, MoneyDocumentModel } from '@/documents';
import { AccountModel, CreditLineModel, ProductSelectItem } from '@/products';
import {
  AmountControlModel,
  CheckboxControlModel,
  DateControlModel,
  FileDialogModel,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
} from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import { isCreateCreditTransheClaim } from '../line/credit-line-rules';
import { CreditTrancheClaimModel } from './credit-tranche-claim-model';

/** What the form offers. */
export interface TrancheSources {
  readonly lines: readonly CreditLineModel[];
  readonly accounts: readonly AccountModel[];
  readonly purposes: readonly BusinessProductTypeModel[];
  /** The payment orders that wait for credit money. */
  readonly orders: readonly MoneyDocumentModel[];
}

/** A payment order that the tranche may pay. */
export class TranchePayDocItem {
  readonly Checkbox = new CheckboxControlModel('Checkbox', false, { showMessage: false });

  constructor(readonly Document: MoneyDocumentModel) {}

  get IsChecked(): boolean {
    return this.Checkbox.getValue();
  }
}

/** The fields of a claim for a tranche. */
export class CreditTrancheFormModel extends DocumentFormModelBase<CreditTrancheClaimModel> {
  readonly amount = new AmountControlModel('Amount', '', {
    required: true,
    label: 'Запрашиваемая сумма',
    currency: 'RUR',
  });
  readonly providingDate = new DateControlModel('ProvidingDate', null, {
    required: true,
    label: 'Дата предоставления транша',
    placeholder: 'Выберите дату',
    minDate: () => new Date(),
    markCurrentDay: true,
  });
  readonly account = new SelectProductControlModel<ProductSelectItem>('PaymentAccNumber', null, [], {
    required: true,
    label: 'Расчетный счет для зачисления денежных средств',
    placeholder: 'Выберите счёт',
  });
  readonly purposes = new SelectControlModel('TranchePurpose', [], [], {
    required: true,
    multi: true,
    emptyMeansNone: true,
    label: 'Цель кредита',
  });
  readonly addOrders = new CheckboxControlModel('AddPlatPor', false, {
    label: 'Выбрать платёжные поручения из списка',
  });
  readonly selectAll = new CheckboxControlModel('SelectAll', false, {
    label: 'Выбрать всё',
    showMessage: false,
  });
  override readonly files = new FileDialogModel('Files', {
    label: 'Вложения',
    isMultiple: true,
    allowedExtensions: ['pdf', 'tiff', 'jpeg', 'jpg', 'bmp', 'gif'],
  });

  readonly creditLineInfo = signal<CreditLineModel | undefined>(undefined);
  readonly Documents = signal<readonly TranchePayDocItem[]>([]);
  readonly IsCreateTranshClaim = computed(() => isCreateCreditTransheClaim(this.creditLineInfo()));
  readonly SelectedDocsText = computed(() => {
    const count = this.checked().length;
    return `${count} ${pluralForm(count, ['операция', 'операции', 'операций'])}`;
  });
  DocNumber = '';

  private readonly checked = computed(() => this.Documents().filter(({ IsChecked }) => IsChecked));
  private sources: TrancheSources = { lines: [], accounts: [], purposes: [], orders: [] };
  /** The interest rate of the repeated claim, which goes before the credit line's. */
  private interestRate?: string;

  /** `trancheId` names the line by its account's number or its id; a repeated claim names its own. */
  constructor(readonly trancheId?: string) {
    super('request_credit_tranche_velk', 'qorsaul', () => new CreditTrancheClaimModel());
    this.ButtonModels = [new ActionButtonModel('save_and_sign', trancheId ? 'Отправить' : 'Сохранить')];
    this.initialize();
    this.selectAll.ValueChanges.subscribe((isOn) =>
      this.Documents().forEach(({ Checkbox }) => Checkbox.setSilently(isOn)),
    );
  }

  override get SubmitButtonEnabled(): boolean {
    return this.IsCreateTranshClaim() && this.Documents().length > 0;
  }

  offer(sources: TrancheSources): void {
    this.sources = sources;
    const purposes = sources.purposes.map(({ Caption, Code }) => new SelectItem(Caption, Code));
    this.purposes.ListItems = purposes;
    this.purposes.prefill(purposes.length === 1 ? purposes : []);

    this.Documents.set(sources.orders.map((order) => new TranchePayDocItem(order)));
    for (const { Checkbox } of this.Documents()) {
      Checkbox.ValueChanges.subscribe(() =>
        this.selectAll.setSilently(this.checked().length === this.Documents().length),
      );
    }
    this.setLine(
      sources.lines.find(({ AccountNumber, Id }) => [AccountNumber, Id].includes(this.trancheId ?? '')),
    );
  }

  override fromModel(claim: CreditTrancheClaimModel): void {
    super.fromModel(claim);
    this.DocNumber = claim.DocNumber || this.DocNumber;
    this.interestRate = claim.InterestRate;
    this.amount.setValue(claim.Amount);
    this.providingDate.setValue(claim.ProvidingDate);
    const codes = claim.TranchePurpose.split(';');
    this.purposes.setValue(this.purposes.ListItems.filter(({ Name }) => codes.includes(Name)));

    this.setLine(this.sources.lines.find(({ ContractNumber }) => ContractNumber === claim.CreditLineNumber));
    const offered = this.account.ListItems;
    const former = offered.find(({ Number }) => Number === claim.Account);
    this.account.setValue(former ?? (offered.length === 1 ? offered[0] : null));

    for (const { Checkbox, Document } of this.Documents()) {
      Checkbox.setValue(claim.PayDocs.includes(Document.Id ?? ''));
    }
    this.addOrders.setValue(this.checked().length > 0);
  }

  protected override getControls() {
    return [
      this.amount,
      this.providingDate,
      this.account,
      this.purposes,
      this.selectAll,
      this.addOrders,
      this.files,
    ];
  }

  protected override updateModel(claim: CreditTrancheClaimModel): void {
    const [line, account] = [this.creditLineInfo(), this.account.CurrentValue];
    const purposes = (this.purposes.getValue() ?? []) as readonly SelectItem[];
    claim.DocDate = new Date();
    claim.DocNumber = this.DocNumber || undefined;
    claim.CreditLineNumber = line?.ContractNumber ?? '';
    claim.InterestRate = this.interestRate || line?.InterestRate || undefined;
    claim.Amount = this.amount.getValue();
    claim.ProvidingDate = this.providingDate.getValue() ?? undefined;
    claim.Account = account?.Number ?? '';
    claim.AccountBIK =
      account?.BankingInformation?.bic || this.sources.accounts.at(0)?.BankingInformation?.bic || '';
    claim.TranchePurpose = purposes.map(({ Name }) => Name).join(';');
    const orders = this.addOrders.getValue() ? this.checked() : [];
    claim.PayDocs = orders.flatMap(({ Document }) => Document.Id ?? []);
  }

  /** The money goes to the line's own account; where the company doesn't have that, to any. */
  private setLine(line?: CreditLineModel): void {
    const { accounts } = this.sources;
    const own = accounts.filter(({ Number }) => Number === line?.PaymentAccNumber);
    this.creditLineInfo.set(line);
    this.account.ListItems = ProductSelectItem.prepareBaseData(own.length ? own : accounts);
  }
}
