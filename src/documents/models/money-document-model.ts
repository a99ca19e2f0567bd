import { ServerRecord } from '@/core/utilities';
import { plainText, readFields, under } from '../fields';
import { DocumentType } from '../kinds/document-type';
import { BudgetPayeeDetails } from '../payees/budget-payee-details';
import { PaymentFormSettings } from '../payees/payment-form-settings';
import { CorrRequisitesMixin } from './corr-requisites-mixin';
import { DocumentModelBase } from './document-model-base';

const texts = under(plainText, {
  AccId: 'accId',
  AccNumber: 'accNumber',
  AccCurr: 'accCurr',
  AccCurrIso: 'accCurrIso',
  AmountInWords: 'amountInWords',
  BankBik: 'bankBik',
  BankCorrAccount: 'bankCorrAccount',
  BankName: 'bankName',
  CorrAccId: 'corrAccId',
  CurrCodeIso: 'accCurrIso',
  FullName: 'fullname',
  Inn: 'inn',
  Kpp: 'kpp',
  NdsText: 'ndsText',
  OriginTemplateId: 'originTemplateId',
  TemplateId: 'originTemplateId',
  RevenueTypeCode: 'revenueTypeCode',
  ExtRef: 'extRef',
});

/** The template that a document is saved with: its name goes into the bank's record of templates. */
export interface DocumentTemplate {
  toDto(): object;
}

/** A document that moves money from one of the company's accounts. */
export class MoneyDocumentModel extends DocumentModelBase {
  // What is paid
  Amount = 0;
  AmountAll = 0;
  AmountInWords?: string;
  ComissionAmount = 0;
  ExecDocAmount?: number;
  CurrCode?: string;
  CurrCodeIso?: string;
  NdsText?: string;
  RevenueTypeCode?: string;

  // Who pays
  AccId?: string;
  AccNumber?: string;
  AccCurr?: string;
  AccCurrIso?: string;
  FullName?: string;
  Inn?: string;
  Kpp?: string;
  BankBik?: string;
  BankCorrAccount?: string;
  BankName?: string;

  // Who is paid
  readonly Contragent = new BudgetPayeeDetails();
  readonly CorrDirection = new CorrRequisitesMixin();
  CorrAccId?: string;
  CorrAccCurr?: string;
  CorrAccCurrIso?: string;

  /** The template that the document came from. */
  TemplateId?: string;
  OriginTemplateId?: string;
  /** A template to be made of it. */
  Template?: DocumentTemplate;
  TypeCode: DocumentType | '' = '';
  ExtRef?: string;
  /** The user wants an empty form after this one. The bank isn't told. */
  CreateAnother?: boolean;

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    Object.assign(this, readFields(record, texts));
    this.TypeCode = this.DocType ?? '';
    this.Amount = sent.number('amount') ?? 0;
    this.AmountAll = sent.number('amountAll') ?? 0;
    this.ComissionAmount = sent.number('comissionAmount') ?? 0;
    this.ExecDocAmount = sent.number('execDocAmount');
    this.CurrCode = sent.text('currCode') || this.AccCurr;
    this.CorrAccCurr = sent.text('corrAccCurr') || sent.text('currCode') || undefined;
    this.CorrAccCurrIso = sent.text('corrAccCurrIso') || sent.text('currCodeIso') || undefined;
    this.Contragent.fromDocumentDto(record);
    this.CorrDirection.fromDocumentDto(record);
  }

  override toDto(): Record<string, unknown> {
    const record: Record<string, unknown> = {
      ...super.toDto(),
      accId: this.AccId,
      accCurr: this.CurrCode,
      amount: this.Amount,
      revenueTypeCode: this.RevenueTypeCode || undefined,
      execDocAmount: this.ExecDocAmount || undefined,
    };
    if (this.Template) {
      const description = JSON.stringify({ amount: this.Amount, currency: this.CurrCodeIso });
      record['template'] = { ...this.Template.toDto(), description };
    } else if (this.TemplateId) {
      record['originTemplateId'] = this.TemplateId;
    }
    if (this.FullName && !PaymentFormSettings.Instance.Form.EditFullNameDisabled) {
      record['fullname'] = this.FullName;
    }
    this.Contragent.toDocumentDto(record);
    this.CorrDirection.toDocumentDto(record);
    return record;
  }

  /** The body with which the bank is asked for the rate. */
  toDtoForRate(): object {
    return { ...this.toDto(), id: undefined, amount: this.Amount || undefined };
  }
}
