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
  /** The products and settings that a new document needs. */
  setup?(companyId: string): object;
  /** Looks at a document before it is saved and throws a refusal, or a `Warning`. */
  check?(fields: Record<string, unknown>, companyId: string): void;
  /** Carries it out; a returned text is the reason why the bank declines it. */
  execute?(document: Document): string | void;
  /** The status while the bank works on it: "for_send", and "send" for requests. */
  working?: 'for_send' | 'send';
  /** Milliseconds from sending to its end, where it isn't the usual time. */
  processing?: number;
  /** The company may take it back while the bank works on it. */
  recallable?: boolean;
  /** What can be done with such documents besides what their state allows. */
  actions?: readonly string[];
}

/** Something that the user should know before the document is saved, and may accept. */
export class Warning extends Refusal {
  constructor(warningText: string) {
    super('5001', undefined, { warningText });
  }
}

/** Every document of every company, from the first save to its end. */
export class Documents {
  /** Milliseconds from sending a document to its end. */
  processing = 8000;

  private readonly all = new Map<string, Document>();
  private readonly kinds = new Map<string, DocumentKind>();
  private lastId = 500_000;

  constructor(_bank: Bank) {
    this.kind('request_cancel', {
      working: 'send',
      processing: 0,
      execute: ({ companyId, cancelDocId }) => this.revoke(companyId, `${cancelDocId}`),
    });
  }

  kind(docType: string, kind: DocumentKind): void {
    this.kinds.set(docType, kind);
  }

  kindOf(docType: string): DocumentKind {
    return this.kinds.get(docType) ?? {};
  }

  /** Saves a new document, or one that is there already and not signed yet. */
  save(companyId: string, fields: Record<string, unknown>): Document {
    this.check(companyId, fields);
    const known = fields['id'] ? this.get(companyId, `${fields['id']}`) : undefined;
    if (known && known.signStatus !== 0) {
      throw new Refusal('3001', 'Подписанный документ изменить нельзя');
    }
    const id = known?.id ?? `${++this.lastId}`;
    const document: Document = {
      docModule: 'qorsaul',
      docType: 'doc_platpor',
      docDate: new Date().toISOString().slice(0, 10),
      ...known,
      ...fields,
      docNumber: `${fields['docNumber'] || known?.docNumber || this.lastId % 1000}`,
      createStamp: known?.createStamp ?? new Date().toISOString(),
      status: known?.status ?? 'new',
      signStatus: known?.signStatus ?? 0,
      sentAt: undefined,
      declineInfo: undefined,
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
      document.status = this.kindOf(document.docType).working ?? 'for_send';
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

  private check(companyId: string, fields: Record<string, unknown>): void {
    try {
      this.kindOf(`${fields['docType']}`).check?.(fields, companyId);
    } catch (objection) {
      const isAccepted = objection instanceof Warning && `${fields['ignoreWarnings']}` === 'true';
      if (!isAccepted) {
        throw objection;
      }
    }
  }

  /** Time passes in the bank only when somebody looks. */
  private proceed(document: Document): void {
    const working = document.status === 'for_send' || document.status === 'send';
    const { execute, processing = this.processing } = this.kindOf(document.docType);
    if (working && document.sentAt && Date.now() >= document.sentAt + processing) {
      const reason = execute?.(document);
      document.status = reason ? 'decline' : 'end';
      document.declineInfo = reason || undefined;
    }
  }
}
