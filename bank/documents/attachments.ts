/*
 * Keeps uploaded files in memory under the id of their owner and serves them over the routes
 * below. Attachments knows nothing of companies, so the document routes first get the document
 * from Documents with the company's id and use the id of what they found. Both forms of document
 * upload end in the same add, which accepts or refuses the file.
 */
import { Answer, Refusal, asSent } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { Documents } from '../core/documents.ts';

/** As the bank tells the app. */
const largest = 5 * 1024 * 1024;

interface Attachment {
  id: string;
  documentId: string;
  file: File;
}

export class Attachments {
  private all: Attachment[] = [];
  /**
   * Only grows, so the id of a deleted attachment isn't given out again; the first is 80001.
   */
  private lastId = 80_000;

  add(documentId: string, file: File): Attachment {
    // Exactly 5,242,880 bytes still pass, an empty file doesn't. The ending is matched in any
    // case, so "Report.HTM" is refused.
    if (!file.size || file.size > largest || /\.(exe|msi|jar|html?)$/i.test(file.name)) {
      throw new Refusal('4001', `Файл "${file.name}" не принят банком`);
    }
    const attachment = { id: `${++this.lastId}`, documentId, file };
    this.all.push(attachment);
    return attachment;
  }

  of(documentId: string): Attachment[] {
    // The filter makes a new array, so a caller may add files while going through it.
    return this.all.filter((attachment) => attachment.documentId === documentId);
  }

  /** What a document's record says of its files; nothing when it has none. */
  listOf(documentId: string): object {
    const files = this.of(documentId);
    return files.length ? { attach: asSent(files.map(describe)) } : {};
  }

  /**
   * Searches only this document's files: an id that belongs to another document counts as not
   * found.
   */
  get(documentId: string, id: string): Attachment {
    const found = this.of(documentId).find((attachment) => attachment.id === id);
    if (!found) {
      throw new Refusal('4002', 'Вложение не найдено');
    }
    return found;
  }

  /**
   * Compares by identity, so it needs the stored object, as get returns it, and not a copy.
   */
  delete(attachment: Attachment): void {
    this.all = this.all.filter((other) => other !== attachment);
  }
}

const describe = ({ id, file }: Attachment) => ({ id, fileName: file.name, fileSize: String(file.size) });

/**
 * An outlet's files are kept under a key such as "outlet 1001 7", built from the ids of company
 * and outlet.
 */
export const attachments: Routes = {
  'POST rest/corp/acquiring_request/attachment': ({ bank, body, company }) => ({
    id: bank.get(Attachments).add(`outlet ${company.id} ${body.get('outlet_id')}`, body.get('file')).id,
  }),

  'POST rest/corp/attachment': ({ bank, company, body }) => {
    // A form with the file, or JSON with its content in Base64.
    const isForm = body instanceof FormData;
    const { id } = bank.get(Documents).get(company.id, `${isForm ? body.get('id') : body.id}`);
    // Base64 is decoded first, so the size limit applies to the real bytes in both forms.
    const file = isForm
      ? (body.get('file') as File)
      : new File([Buffer.from(body.file, 'base64')], body.fileName);
    return describe(bank.get(Attachments).add(id, file));
  },

  'GET rest/corp/attachment/:document': ({ bank, company, params }) => {
    const { id } = bank.get(Documents).get(company.id, params['document']);
    return { attachmentModelList: bank.get(Attachments).of(id).map(describe) };
  },

  'GET rest/corp/attachment/:document/:id': async ({ bank, company, params }) => {
    const { id } = bank.get(Documents).get(company.id, params['document']);
    const { file } = bank.get(Attachments).get(id, params['id']);
    return new Answer(200, Buffer.from(await file.arrayBuffer()), { 'Content-Type': file.type });
  },

  'DELETE rest/corp/attachment/:document/:id': ({ bank, company, params }) => {
    const { id } = bank.get(Documents).get(company.id, params['document']);
    // Going through get makes an unknown id a refusal; delete alone would silently remove nothing.
    bank.get(Attachments).delete(bank.get(Attachments).get(id, params['id']));
    return {};
  },
};
