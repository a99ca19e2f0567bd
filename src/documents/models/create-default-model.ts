import { DocModule } from '../kinds/doc-module';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from './document-model-base';
import { InvoiceDocumentModel } from './invoice-document-model';
import { OpenAccountRequestModel } from './open-account-request-model';

/** An empty document of a kind that no feature has a factory for. */
export function createDefaultModel(module?: DocModule, kind?: DocumentType): DocumentModelBase {
  switch (kind) {
    case 'doc_invoice':
      return new InvoiceDocumentModel();
    case 'request_open_acc':
      return new OpenAccountRequestModel();
    default:
      return new DocumentModelBase(module, kind);
  }
}
