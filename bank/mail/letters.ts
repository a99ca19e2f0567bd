import type { Bank } from '../bank.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { Serials } from '../core/serials.ts';
import { Attachments } from '../documents/attachments.ts';

export interface Letter {
  caption: string;
  description: string;
  sectionId?: string;
  mailType?: string;
  parentId?: string;
  isRequiredReading?: boolean;
  daysAgo?: number;
  /** The texts of its files, by their names. */
  files?: Record<string, string>;
}

/** What the bank writes to companies, and which of it they haven't read. */
export class Letters {
  /** By the letter's id: its company, and the one user who has to read it if it isn't for all. */
  private readonly unread = new Map<string, { companyId: string; login?: string }>();
  private readonly bank: Bank;

  constructor(bank: Bank) {
    this.bank = bank;
  }

  /** Writes to a company now. */
  deliver(companyId: string, letter: Letter): Document {
    const document = this.leaveUnread(this.write(companyId, 'mail2client', letter));
    this.bank.get(Documents).addFirst([document]);
    return document;
  }

  /** The record of a letter that has arrived. */
  write(
    companyId: string,
    docType: string,
    { daysAgo = 0, files = {}, isRequiredReading = false, ...fields }: Letter,
  ): Document {
    const serials = this.bank.get(Serials);
    const at = new Date(Date.now() - daysAgo * 24 * 3600_000);
    const id = daysAgo ? serials.id(at) : serials.id();
    for (const [name, text] of Object.entries(files)) {
      this.bank.get(Attachments).add(id, new File([text], name, { type: 'text/plain; charset=utf-8' }));
    }
    return {
      ...fields,
      id,
      companyId,
      docModule: 'qorsaul',
      docType,
      docNumber: serials.documentNumber(companyId, docType),
      docDate: at.toISOString().slice(0, 10),
      createStamp: at.toISOString(),
      status: 'end',
      signStatus: 2,
      isRequiredReading: `${isRequiredReading}`,
    };
  }

  leaveUnread(letter: Document, login?: string): Document {
    this.unread.set(letter.id, { companyId: letter.companyId, login });
    return letter;
  }

  /** Newest first. */
  unreadOf(companyId: string, login: string): Document[] {
    return this.bank
      .get(Documents)
      .of(companyId)
      .filter(({ id }) => this.unread.has(id) && (this.unread.get(id)?.login ?? login) === login);
  }

  markRead(companyId: string, id: string): void {
    this.unread.delete(this.bank.get(Documents).get(companyId, id).id);
  }
}
