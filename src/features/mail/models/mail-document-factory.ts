import { Injectable } from '@angular/core';
import { AppEnvironment, ClientType } from '@/core/settings';
import { DocumentFactoryBase, DocumentType } from '@/documents';
import { MailMessage } from './mail-message';

@Injectable({ providedIn: 'root' })
export class MailDocumentFactory extends DocumentFactoryBase {
  createModel(kind: DocumentType): MailMessage {
    const isCompany = AppEnvironment.Instance.ClientType === ClientType.Ul;
    return new MailMessage(kind === 'mail2client' ? kind : 'mail2bank', isCompany ? 'qorsaul' : 'qorsafl');
  }
}
