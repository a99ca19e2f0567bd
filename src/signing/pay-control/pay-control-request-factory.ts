import { Injectable } from '@angular/core';
import { DocumentFactoryBase, DocumentModelBase, DocumentType } from '@/documents';

const titles: Partial<Record<DocumentType, string>> = {
  request_paycontrol_on: 'Заявление на подключение PayControl',
  request_paycontrol_off: 'Заявление на отключение PayControl',
  cert_renew_paycontrol: 'Заявление на перевыпуск PayControl',
};

/** What a user asks the bank about the PayControl key. */
@Injectable({ providedIn: 'root' })
export class PayControlRequestFactory extends DocumentFactoryBase {
  override readonly Types = Object.keys(titles) as DocumentType[];

  override createModel(kind: DocumentType): DocumentModelBase {
    const request = new DocumentModelBase('qorsaul', kind);
    return Object.assign(request, { IsOrder: true, Title: titles[kind] });
  }
}
