import type { KnownRecord } from '../changes/change-guard';
import type { DocumentAttachment } from '../models/document-attachment';

/** A file of a form's field that the bank has, or may have since its answer was lost. */
export interface SentFile {
  readonly file: File;
  /** The attachments that were there before it. */
  readonly knownIds: readonly string[];
}

/** All that the app knows of the document that a form has at the bank. Another document gets another record. */
export class StoredDocument implements KnownRecord {
  seen?: KnownRecord['seen'];
  /** What the form said when the document got a signature, or may have got one, but wasn't sent. */
  signed?: string;

  /** The form's files that it has. */
  readonly uploaded = new Set<File>();
  /** Sent files that aren't among the form's stored attachments yet. */
  unlisted: readonly SentFile[] = [];
  /** By the ids of stored attachments, the files that they surely were: if the document goes, the next one needs them. */
  readonly originals = new Map<string, File>();
  readonly deletions = new Map<DocumentAttachment, Promise<void>>();

  constructor(readonly id?: string) {}

  /** The form's files that it has, or may have. */
  get sent(): readonly File[] {
    return [...this.uploaded, ...this.unlisted.map(({ file }) => file)];
  }
}
