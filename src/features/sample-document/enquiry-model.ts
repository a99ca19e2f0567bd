import { DocumentDetailRow, DocumentModelBase, OperationSummary } from '@/documents';

/**
 * A question to the bank: the plainest document that there is. Its text is the `Description` that all documents have;
 * a kind with fields of its own extends `fromDto` and `toDto`.
 */
export class EnquiryModel extends DocumentModelBase {
  override Title = 'Запрос в банк';
  /** A request: without this, "Заявки" and "История" draw a payment. */
  override IsOrder = true;

  constructor() {
    super('qorsaul', 'enquiry_request');
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable([
      new DocumentDetailRow({ title: 'Номер запроса', body: this.DocNumber }),
      new DocumentDetailRow({ title: 'Вложения', loadExtraOptions: { attachedFilesByDocId: this.Id } }),
    ]);
  }

  override createSummary(): OperationSummary {
    return {
      title: this.Title,
      description: this.Description,
      page: `/cabinet/sample-document/result/${this.Id}`,
    };
  }
}
