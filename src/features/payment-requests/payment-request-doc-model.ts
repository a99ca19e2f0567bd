import { AmountValue, DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, MoneyDocumentModel } from '@/documents';
import type { OperationSummary } from '@/documents';
import { plainText, readFields, under, writeFields } from '@/documents/fields';

export enum PayCondition {
  WithoutAcceptance = 1,
  WithAcceptance = 2,
}

const texts = under(plainText, {
  Sendtype: 'sendtype',
  AcceptTerm: 'acceptTerm',
  Opertype: 'opertype',
  Urgenttype: 'urgenttype',
  Uin: 'uin',
  DocNumber: 'docNumber',
  CorrInn: 'corrInn',
  CorrKpp: 'corrKpp',
  CorrFullname: 'corrFullname',
  CorrAccNumber: 'corrAccNumber',
  CorrBankBik: 'corrBankBik',
  Kpp: 'kpp',
  NdsTypeId: 'ndsTypeId',
});

/** The company's demand that a payer's account be debited. Its own account is the one that gets the money. */
export class PaymentRequestDocModel extends MoneyDocumentModel {
  override Title = 'Платёжное требование';

  PayCondition?: PayCondition;
  /** Days in which the payer has to accept it. */
  AcceptTerm?: string;
  Sendtype?: string;
  Opertype?: string;
  Urgenttype?: string;
  Uin?: string;
  NdsTypeId?: string;

  // The payer
  CorrFullname?: string;
  CorrInn?: string;
  CorrKpp?: string;
  CorrBankBik?: string;

  protected override readonly offActions = ['create', 'create_template'];

  constructor() {
    super('qorsaul', 'doc_payment_request_outgoing');
  }

  /** The address of its own page. */
  static pageOf(id?: string): string {
    return `/cabinet/operations/payment-request/info/${id}`;
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    Object.assign(this, readFields(record, texts));
    this.PayCondition = new ServerRecord(record).number('payCondition');
    this.DocDate ??= new Date();
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({ ...super.toDto(), ...writeFields(this, texts), payCondition: this.PayCondition });
  }

  override createSummary(): OperationSummary {
    return {
      amount: new AmountValue(this.Amount, 'RUR'),
      isRequested: true,
      page: PaymentRequestDocModel.pageOf(this.Id),
    };
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      ...(this.Amount ? [DocumentDetailRow.money('Сумма', this.Amount, 'RUR')] : []),
      DocumentDetailRow.text('Дата создания', DateUtils.toShortDate(this.DocDate)),
    ]);
  }

  /** What its own page tells about it. */
  fillDetailsTable(bankName?: string): DocumentDetailRow[] {
    const { table, text } = DocumentDetailRow;
    return [
      table('За что', [text('Назначение платежа', this.Description)]),
      table('Реквизиты плательщика', [
        text('ИНН', this.CorrInn),
        text('КПП', this.CorrKpp),
        text('Расчетный счёт', this.CorrAccNumber),
        text('БИК Банка', this.CorrBankBik),
        text('Название банка', bankName),
      ]),
    ];
  }
}
