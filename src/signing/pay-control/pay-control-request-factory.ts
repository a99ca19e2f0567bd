/*
 * Builds the documents with which a user asks to connect, disconnect or reissue PayControl. The
 * factory passes the document type on to the model, which takes its title from it and hands a row
 * with the document's date to the details table of its base class.
 */
import { Injectable } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { DocumentDetailRow, DocumentFactoryBase, DocumentModelBase, DocumentType } from '@/documents/basic';

const titles: Partial<Record<DocumentType, string>> = {
  request_paycontrol_on: 'Заявление на подключение PayControl',
  request_paycontrol_off: 'Заявление на отключение PayControl',
  cert_renew_paycontrol: 'Заявление на перевыпуск PayControl',
};

/** What a user asks the bank about the PayControl key. */
class PayControlRequest extends DocumentModelBase {
  override IsOrder = true;
  protected override readonly offActions = ['create', 'update'];

  constructor(kind: DocumentType) {
    super('qorsaul', kind);
    // A type that is not in titles leaves Title undefined.
    this.Title = titles[kind];
  }

  override createDetailsTable(): DocumentDetailRow[] {
    const body = DateUtils.toShortDate(this.DocDate);
    return super.createDetailsTable([new DocumentDetailRow({ title: 'Дата заявления', body })]);
  }
}

@Injectable({ providedIn: 'root' })
export class PayControlRequestFactory extends DocumentFactoryBase {
  override createModel(kind: DocumentType): DocumentModelBase {
    return new PayControlRequest(kind);
  }
}
