import { asList, groupByKey } from '@/core/utilities';
import { DocModule } from '../kinds/doc-module';
import { DocumentReference } from '../kinds/document-identity';
import { DocumentType } from '../kinds/document-type';

/** Documents of one kind and module: the bank takes only such together. */
export class DocumentIdsGroup {
  private constructor(
    readonly DocModule: DocModule | undefined,
    readonly DocType: DocumentType | undefined,
    readonly Documents: readonly DocumentReference[],
  ) {}

  /** One group for each kind and module, in the order in which they first occur. */
  static create(documents: DocumentReference | readonly DocumentReference[]): DocumentIdsGroup[] {
    const groups = groupByKey(asList(documents), ({ DocModule, DocType }) => `${DocModule}_${DocType}`);
    return groups.map(({ Values }) => new DocumentIdsGroup(Values[0].DocModule, Values[0].DocType, Values));
  }

  get Ids(): string[] {
    return this.Documents.map(({ Id }) => Id).filter((id) => id !== undefined);
  }

  /** The parameters that name the documents to the bank. */
  toDto(): { doc_ids: string; doc_module?: DocModule; doc_type?: DocumentType } {
    return { doc_ids: this.Ids.join(';'), doc_module: this.DocModule, doc_type: this.DocType };
  }
}
