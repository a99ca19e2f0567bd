import { DocModule } from './doc-module';
import { DocumentType } from './document-type';
import { findName } from './names';

/** What names one document at the bank. Models and forms of documents are identities themselves. */
export interface DocumentReference {
  readonly DocModule?: DocModule;
  readonly DocType?: DocumentType;
  readonly Id?: string;
}

export class DocumentIdentity implements DocumentReference {
  constructor(
    public DocModule?: DocModule,
    public DocType?: DocumentType,
    public Id?: string,
  ) {}

  static fromDto(record: { docModule?: unknown; docType?: unknown; id?: unknown }): DocumentIdentity {
    return new DocumentIdentity(
      findName(DocModule, record.docModule),
      findName(DocumentType, record.docType),
      record.id == null ? undefined : `${record.id}`,
    );
  }
}
