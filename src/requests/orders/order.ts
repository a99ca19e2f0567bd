import { DocumentModelBase, DocumentType } from '@/documents';

/** An order that names no payee. Most can be neither repeated nor changed. */
export class Order extends DocumentModelBase {
  override IsOrder = true;
  protected override readonly offActions: readonly string[] = ['create', 'update'];

  constructor(kind: DocumentType, title?: string) {
    super('qorsaul', kind);
    this.Title = title;
  }
}
