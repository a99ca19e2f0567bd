import { Refusal, Warning } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { isoDay } from './days.ts';
import type { Paper } from './paper.ts';
import { Serials } from './serials.ts';
import type { Sum } from './sums.ts';

/** A document's members as the app sent them: nothing about them is checked yet. */
export type Fields = Record<string, unknown>;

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
  /** The logins of those who have signed it. */
  signedBy?: string[];
  declineInfo?: string;
  sentAt?: number;
  [field: string]: unknown;
}

/** How the bank treats one kind of document. An area names its own in `kinds`. */
export interface DocumentKind {
  /** "Платёжное поручение": what its signer reads before its number. PayControl takes a line with a colon for a row. */
  title: string | ((document: Document) => string);
  /** The products and settings that a new document needs. */
  setup?(companyId: string): object;
  /** Looks at a document before it is saved and throws a refusal, or a `Warning`. */
  check?(fields: Record<string, unknown>, companyId: string): void;
  /** What the bank writes into a document when it is saved. */
  complete?(fields: Record<string, unknown>, companyId: string): object;
  /** What the bank would charge for it, in the currency of its account; nothing if left out. */
  commission?(fields: Record<string, unknown>, companyId: string): number;
  /** The sum that the signer of a document reads, where that isn't simply its `amount` in rubles. */
  sum?(fields: Fields, companyId: string): Sum;
  /** Such documents are confirmed without a code. */
  withoutCode?: boolean;
  /** It can't be carried out yet, for example for want of money: the bank looks again every second. */
  waits?(document: Document): boolean;
  /** Carries it out; a returned text is the reason why the bank declines it. */
  execute?(document: Document): string | void;
  /** The number of a new document, where the kind isn't simply counted from 1. */
  nextNumber?(companyId: string): string;
  /** Its form on paper, where it has one of its own. */
  print?(document: Document): Paper;
  /** The status while the bank works on it: "for_send", and "send" for requests. */
  working?: 'for_send' | 'send';
  /** Milliseconds from sending to its end, where it isn't the usual time. */
  processing?: number;
  /** The company may take it back while the bank works on it. */
  recallable?: boolean;
  /** What can be done with such documents besides what their state allows. */
  actions?: readonly string[];
  /** Actions that documents of this kind offer only until they are signed. */
  draftActions?: readonly string[];
  /** Actions that such documents offer first while the bank works on them, since it waits for the company. */
  pendingActions?: readonly string[];
}

/** Every document of every company, from the first save to its end. */
export class Documents {
  /** Milliseconds from sending a document to its end. */
  processing = 8000;

  private readonly all = new Map<string, Document>();
  private readonly kinds = new Map<string, DocumentKind>();
  private readonly removers: ((companyId: string, id: string) => boolean)[] = [];
  private readonly serials: Serials;

  constructor(bank: Bank) {
    this.serials = bank.get(Serials);
  }

  addKinds(kinds: Record<string, DocumentKind>): void {
    for (const [docType, kind] of Object.entries(kinds)) {
      if (this.kinds.has(docType)) {
        throw new Error(`The kind "${docType}" is there twice`);
      }
      this.kinds.set(docType, kind);
    }
  }

  /** Takes in documents as they are, unchecked. */
  addFirst(documents: readonly Document[]): void {
    for (const document of documents) {
      if (this.all.has(document.id)) {
        throw new Error(`The document ${document.id} is there twice`);
      }
      this.all.set(document.id, document);
    }
  }

  kindOf(docType: string): DocumentKind {
    return this.kinds.get(docType) ?? { title: 'Документ' };
  }

  /** "Платёжное поручение № 39" */
  nameOf(document: Document): string {
    const { title } = this.kindOf(document.docType);
    return `${typeof title === 'string' ? title : title(document)} № ${document.docNumber}`;
  }

  /** The sum that a document moves or asks for; 0 when it is about something else. */
  sumOf(document: Fields, companyId: string): Sum {
    const { sum } = this.kindOf(`${document['docType']}`);
    return sum?.(document, companyId) ?? [Number(document['amount'] ?? 0), 'RUR'];
  }

  /** Saves a new document, or one that is there already and not signed yet. */
  save(companyId: string, fields: Record<string, unknown>): Document {
    this.check(companyId, fields);
    const known = fields['id'] ? this.get(companyId, `${fields['id']}`) : undefined;
    if (known && known.signStatus !== 0) {
      throw new Refusal('3015', 'Подписанный документ изменить нельзя');
    }
    const id = known?.id ?? this.serials.id();
    const document: Document = {
      docModule: 'qorsaul',
      docType: 'doc_platpor',
      docDate: isoDay(new Date()),
      ...known,
      ...fields,
      ...this.kindOf(`${fields['docType']}`).complete?.(fields, companyId),
      docNumber: `${fields['docNumber'] || known?.docNumber || this.nextNumber(companyId, `${fields['docType']}`)}`,
      createStamp: known?.createStamp ?? new Date().toISOString(),
      status: known?.status ?? 'new',
      signStatus: known?.signStatus ?? 0,
      signedBy: known?.signedBy,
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
      throw new Refusal('3014', 'Документ не найден');
    }
    return document;
  }

  /** All documents of a company, newest first. */
  of(companyId: string): Document[] {
    return [...this.all.values()]
      .filter((document) => document.companyId === companyId)
      .sort((one, other) => other.createStamp.localeCompare(one.createStamp));
  }

  /** For records that are deleted by the path of documents: `remove` says whether the id was one of them. */
  alsoDelete(remove: (companyId: string, id: string) => boolean): void {
    this.removers.push(remove);
  }

  delete(companyId: string, id: string): void {
    if (this.removers.some((remove) => remove(companyId, id))) {
      return;
    }
    if (this.get(companyId, id).signStatus !== 0) {
      throw new Refusal('3015', 'Подписанный документ удалить нельзя');
    }
    this.all.delete(id);
  }

  sign(companyId: string, id: string): void {
    this.get(companyId, id).signStatus = 2;
  }

  send(companyId: string, id: string): void {
    const document = this.get(companyId, id);
    if (document.signStatus !== 2) {
      throw new Refusal(
        '3009',
        document.signStatus ? 'Документу не хватает подписи' : 'Документ не подписан',
      );
    }
    if (document.status !== 'new' && document.status !== 'imported') {
      return;
    }
    const { processing = this.processing, working = 'for_send' } = this.kindOf(document.docType);
    document.status = working;
    document.sentAt = Date.now();
    if (processing > 0) {
      setTimeout(() => this.finish(document), processing).unref();
    } else {
      this.finish(document);
    }
  }

  private nextNumber(companyId: string, docType: string): string {
    return this.kindOf(docType).nextNumber?.(companyId) ?? this.serials.documentNumber(companyId, docType);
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

  private finish(document: Document): void {
    if (isWorkedOn(document) && this.kindOf(document.docType).waits?.(document)) {
      setTimeout(() => this.finish(document), 1000).unref();
    } else if (isWorkedOn(document)) {
      const reason = this.carryOut(document);
      document.status = reason ? 'decline' : 'end';
      document.declineInfo = reason || undefined;
    }
  }

  /** Returns the reason why the document is declined. This runs in a timer, where an error would end the whole bank. */
  private carryOut(document: Document): string | void {
    try {
      return this.kindOf(document.docType).execute?.(document);
    } catch (error) {
      if (error instanceof Refusal) {
        return error.message;
      }
      console.error(error);
      return 'Внутренняя ошибка';
    }
  }
}

/** The bank has the document and hasn't finished with it. */
export function isWorkedOn({ status }: Document): boolean {
  return status === 'for_send' || status === 'send';
}
