/*
 * Maps a short credit request between its record, its outgoing form and its details table,
 * extending what the base class does at each step.
 */
import { DateUtils, ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase } from '@/documents';

/** A short request for a credit. It is filed elsewhere, and only shows in the history. */
export class CreditRequestDocumentModel extends DocumentModelBase {
  override Title = 'Заявка на получение кредита';
  override IsOrder = true;

  /**
   * Stays undefined when the record has none; zero is treated the same way below.
   */
  Amount?: number;
  CreditProductId = '';
  CreditBranchId = '';
  /** The day on which the credit is wanted. */
  CreditDate?: Date;

  protected override readonly offActions = ['create', 'update'];

  constructor() {
    super('qorsaul', 'credit_req_lite');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    this.Amount = sent.number('amount');
    this.CreditProductId = sent.text('creditProductId');
    this.CreditBranchId = sent.text('creditBranchId');
  }

  /**
   * Starts from the base's fields, and a key repeated here would override them. An amount of 0 or
   * an empty product id becomes undefined.
   */
  override toDto(): Record<string, unknown> {
    return cleanDto({
      ...super.toDto(),
      amount: this.Amount || undefined,
      creditProductId: this.CreditProductId || undefined,
      creditDate: this.CreditDate && DateUtils.toIsoDate(this.CreditDate),
    });
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const id = this.CreditProductId;
    // Spreading an empty array leaves the sum's row out entirely when there is no amount. The
    // product's name is looked up by id, so without an id no lookup is requested.
    return super.createDetailsTable([
      ...(this.Amount ? [DocumentDetailRow.money('Сумма', this.Amount, 'RUR')] : []),
      DocumentDetailRow.text('Дата получения кредита', DateUtils.toShortDate(this.CreditDate)),
      new DocumentDetailRow({
        title: 'Наименование продукта',
        loadExtraOptions: id ? { creditNameById: id } : undefined,
      }),
    ]);
  }
}
