import { signal } from '@angular/core';
import { AmountValue, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase } from '@/documents';
import type { DocumentType, OperationSummary } from '@/documents';
import { plainText, readFields, under, writeFields } from '@/documents/fields';
import type { AccountModel } from '@/products';

const written = under(plainText, {
  DocNumber: 'docNumber',
  DealType: 'dealType',
  Employee: 'employee',
  EmployeePhone: 'employeePhone',
  RequestRateType: 'requestRateType',
  TransferType: 'transferType',
  DebitAccId: 'debitAccId',
  DebitAccNumber: 'debitAccNumber',
  TransferDocNumber: 'transferDocNumber',
  DebitBankBik: 'debitBankBik',
  CreditType: 'creditType',
  CreditAccId: 'creditAccId',
  CreditIban: 'creditIban',
  CreditBankSwift: 'creditBankSwift',
  CreditCorrAccNumberIntermediary: 'creditCorrAccNumberIntermediary',
  IntermediaryBankSwift: 'intermediaryBankSwift',
  AdditionalInfo: 'additionalInfo',
  SupplyConditionType: 'supplyConditionType',
  SupplyConditionDate: 'supplyConditionDate',
  ChargeType: 'chargeType',
  ChargesAccId: 'chargesAccId',
  CreateTemplate: 'createTemplate',
  NotifyReceiverPhone: 'notifyReceiverPhone',
  NotifyReceiverEmail: 'notifyReceiverEmail',
  NotifyAdditionalInfo: 'notifyAdditionalInfo',
  QuoteId: 'quoteId',
});

/** The texts of an order: those above are written, too, the others come from the bank only. */
const texts = { ...written, ...under(plainText, { RequestRate: 'requestRate', Fullname: 'fullname' }) };

type OwnAccount = Pick<AccountModel, 'Id' | 'Currency'>;

/** An order to change the money of one account of the company into that of another. */
export abstract class CurrencyConversionDocument extends DocumentModelBase {
  // What leaves
  AmountDebit = 0;
  DebitAccId?: string;
  DebitAccNumber?: string;
  DebitBankBik?: string;
  TransferType?: string;
  TransferDocNumber?: string;
  TransferDocDate?: Date;

  // What arrives
  AmountCredit = 0;
  CreditType?: string;
  CreditAccId?: string;
  CreditIban?: string;
  CreditBankSwift?: string;
  CreditCorrAccNumberIntermediary?: string;
  IntermediaryBankSwift?: string;

  // On which terms
  DealType?: string;
  RequestRate?: string;
  RequestRateType?: string;
  QuoteId?: string;
  SupplyConditionType?: string;
  SupplyConditionDate?: string;
  ChargeType?: string;
  ChargesAccId?: string;
  AdditionalInfo?: string;
  CreateTemplate?: string;

  // Who answers for it, and who is told
  Fullname?: string;
  Employee?: string;
  EmployeePhone?: string;
  NotifyReceiverEnabled = false;
  NotifyReceiverPhone?: string;
  NotifyReceiverEmail?: string;
  NotifyAdditionalInfo?: string;

  protected override readonly offActions = ['create_template', 'request_cancel'];

  /** The order names only its accounts; their currencies show once the company's list has come. */
  private readonly products = signal<readonly OwnAccount[]>([]);

  constructor(title: string, kind: DocumentType) {
    super('qorsaul_curr', kind);
    this.Title = title;
  }

  get DebitAccCurrIso(): string {
    return this.currencyOf(this.DebitAccId);
  }

  get CreditAccCurrIso(): string {
    return this.currencyOf(this.CreditAccId);
  }

  // The names under which the history reads every document

  get AccId(): string | undefined {
    return this.DebitAccId;
  }

  get CorrAccId(): string | undefined {
    return this.CreditAccId;
  }

  get Amount(): number {
    return -this.AmountDebit;
  }

  setProduct(accounts: readonly OwnAccount[]): void {
    this.products.set(accounts);
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    Object.assign(this, readFields(record, texts));
    this.AmountCredit = sent.number('amountCredit') ?? 0;
    this.AmountDebit = sent.number('amountDebit') ?? 0;
    this.TransferDocDate = sent.date('transferDocDate');
    this.NotifyReceiverEnabled = sent.text('notifyReceiverEnabled') === 'true';
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({
      ...super.toDto(),
      ...writeFields(this, written),
      docModule: undefined,
      docType: undefined,
      amountCredit: this.AmountCredit,
      amountDebit: this.AmountDebit,
      transferDocDate: this.TransferDocDate ? DateUtils.toIsoDate(this.TransferDocDate) : '',
      notifyReceiverEnabled: `${this.NotifyReceiverEnabled}`,
    });
  }

  override createSummary(): OperationSummary {
    // Once it is carried out, its lines of the statement give the row's title.
    const description = this.Status?.Complete ? this.Title : undefined;
    return { description, amount: new AmountValue(this.Amount, this.DebitAccCurrIso) };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const account = (title: string, accNumberById?: string) =>
      new DocumentDetailRow({ title, loadExtraOptions: accNumberById ? { accNumberById } : undefined });
    return super.createDetailsTable([
      DocumentDetailRow.money('Сумма списания', this.AmountDebit, this.DebitAccCurrIso),
      DocumentDetailRow.money('Сумма зачисления', this.AmountCredit, this.CreditAccCurrIso),
      account('Счет списания', this.DebitAccId),
      account('Счет зачисления', this.CreditAccId),
      account('Счет списания комиссии', this.ChargesAccId),
    ]);
  }

  private currencyOf(accountId?: string): string {
    return this.products().find(({ Id }) => Id === accountId)?.Currency ?? '';
  }
}
