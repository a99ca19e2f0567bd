import { ServerRecord } from '@/core/utilities';
import { plainText, readFields, under } from '../fields';
import { MoneyDocumentModel } from './money-document-model';

const texts = under(plainText, {
  CorrDirectionCode: 'corrDirection',
  InvoiceIdentifier: 'invoiceIdentifier',
  InvoiceLinkId: 'invoiceLinkId',
  PayerIdentifier: 'payerIdentifier',
  SourceType: 'sourceType',
  Treasury: 'treasury',
  Uin: 'uin',
});

/** Pays an invoice that somebody has issued to the client. */
export class InvoiceDocumentModel extends MoneyDocumentModel {
  /** What the invoice asks for, whatever is paid. */
  AmountOriginal = 0;
  /** The way that the money takes, as the bank names it. */
  CorrDirectionCode?: string;
  InvoiceDate?: Date;
  InvoiceIdentifier?: string;
  InvoiceLinkId?: string;
  PayerIdentifier?: string;
  SourceType?: string;
  Treasury?: string;
  Uin?: string;

  constructor() {
    super('qorsafl', 'doc_invoice');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    Object.assign(this, readFields(record, texts));
    this.AmountOriginal = sent.number('amountOriginal') ?? 0;
    this.InvoiceDate = sent.date('invoiceDate');
  }
}
