import { DocumentType } from '../kinds/document-type';
import { MoneyDocumentModel } from './money-document-model';

/** With which a company asks the bank for something. */
export class OrderDocumentModel extends MoneyDocumentModel {
  override IsOrder = true;
  override Title = 'Заявка';
  protected override readonly offActions: readonly string[] = ['show_receipt', 'update'];

  constructor(kind?: DocumentType) {
    super('qorsaul', kind);
  }

  /** Names the company that asks. */
  fromDtoOrganization({ INN, FullName }: { readonly INN: string; readonly FullName: string }): void {
    this.Inn = INN;
    this.FullName = FullName;
  }
}
