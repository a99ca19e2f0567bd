import { FileReference } from '@/core/files';
import { DocumentEndpoints } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';

/** A file that the bank keeps with a document. */
export class DocumentAttachment {
  readonly Id: string;
  readonly FileName: string;
  readonly FileSize?: number;
  readonly Type: string;
  /** The user has removed it from a form; the bank still has it. */
  ForDelete = false;

  constructor(
    record: object,
    readonly DocumentId: string,
  ) {
    const sent = new ServerRecord(record);
    this.Id = sent.text('id');
    this.FileName = sent.text('fileName') || sent.text('filename');
    this.FileSize = sent.number('fileSize');
    this.Type = sent.text('type');
  }

  static prepareData(records: readonly object[], documentId: string): DocumentAttachment[] {
    return records.map((record) => new DocumentAttachment(record, documentId));
  }

  get URI(): string {
    const path = [this.DocumentId, this.Id].map(encodeURIComponent).join('/');
    return `${DocumentEndpoints.Instance.EndPoints.GetAttachFile}/${path}`;
  }

  forDelete(): void {
    this.ForDelete = true;
  }

  /** What `FileShareService` takes. */
  toLoad(): FileReference {
    return { url: this.URI, fileName: this.FileName };
  }
}
