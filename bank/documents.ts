import { Refusal } from './bank.ts';
import type { Bank } from './bank.ts';

/** A document as the app saved it, with what the bank adds. */
export interface Document {
  id: string;
  companyId: string;
  docModule: string;
  docType: string;
  docNumber: string;
  docDate: string;
  createStamp: string;
  status: string;
  /** 0 not signed, 1 partly, 2 signed. */
  signStatus: number;
  declineInfo?: string;
  sentAt?: number;
  [field: string]: unknown;
}

/** How the bank treats one kind of document. Areas register theirs with `Documents.kind`. */
export interface DocumentKind {
  /** Looks at a document before it is saved and throws a refusal, or a warning that can be accepted. */
  check?(fields: Record<string, unknown>, companyId: string): void;
  /** Carries it out; a returned text is the reason why the bank declines it. */
  execute?(document: Document): string | void;
  /** The status while the bank works on it: "for_send", and "send" for requests. */
  working?: 'for_send' | 'send';
}

/** Every document of every company, from the first save to its end. */
export class Documents {
  /** Milliseconds from sending a document to its end. */
  processing = 8000;

  private readonly all = new Map<string, Document>();
  private readonly kinds = new Map<string, DocumentKind>();
  private lastId = 500_000;

  constructor(_bank: Bank) {}

  kind(docType: string, kind: DocumentKind): void {
    this.kinds.set(docType, kind);
  }

  /** Saves a new document, or one that is there already and not signed yet. */
  save(companyId: string, fields: Record<string, unknown>): Document {
    this.kinds.get(`${fields['docType']}`)?.check?.(fields, companyId);
    const known = fields['id'] ? this.get(companyId, `${fields['id']}`) : undefined;
    if (known && known.signStatus !== 0) {
      throw new Refusal('3001', 'Подписанный документ изменить нельзя');
    }
    const id = known?.id ?? `${++this.lastId}`;
    const document: Document = {
      docModule: 'qorsaul',
      docType: 'doc_platpor',
      docNumber: `${this.lastId % 1000}`,
      docDate: new Date().toISOString().slice(0, 10),
      createStamp: new Date().toISOString(),
      status: 'new',
      signStatus: 0,
      ...known,
      ...fields,
      id,
      companyId,
    };
    this.all.set(id, document);
    return document;
  }

  /** A document of this company; those of others are as good as absent. */
  get(companyId: string, id: string): Document {
    const document = this.all.get(id);
    if (document?.companyId !== companyId) {
      throw new Refusal('3002', 'Документ не найден');
    }
    this.proceed(document);
    return document;
  }

  of(companyId: string): Document[] {
    const documents = [...this.all.values()].filter((document) => document.companyId === companyId);
    documents.forEach((document) => this.proceed(document));
    return documents;
  }

  delete(companyId: string, id: string): void {
    if (this.get(companyId, id).signStatus !== 0) {
      throw new Refusal('3003', 'Подписанный документ удалить нельзя');
    }
    this.all.delete(id);
  }

  sign(companyId: string, id: string): void {
    this.get(companyId, id).signStatus = 2;
  }

  send(companyId: string, id: string): void {
    const document = this.get(companyId, id);
    if (document.signStatus !== 2) {
      throw new Refusal('3004', 'Документ не подписан');
    }
    if (document.status === 'new') {
      document.status = this.kinds.get(document.docType)?.working ?? 'for_send';
      document.sentAt = Date.now();
    }
  }

  /** Takes back a document that the bank still works on. */
  revoke(companyId: string, id: string): void {
    const document = this.get(companyId, id);
    if (document.status === 'end' || document.status === 'decline') {
      throw new Refusal('3005', 'Документ уже исполнен, отозвать его нельзя');
    }
    document.status = 'cancel';
  }

  /** Time passes in the bank only when somebody looks. */
  private proceed(document: Document): void {
    const working = document.status === 'for_send' || document.status === 'send';
    if (working && document.sentAt && Date.now() >= document.sentAt + this.processing) {
      const reason = this.kinds.get(document.docType)?.execute?.(document);
      document.status = reason ? 'decline' : 'end';
      document.declineInfo = reason || undefined;
    }
  }
}
