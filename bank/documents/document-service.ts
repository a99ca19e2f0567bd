/*
 * Lists, sends, copies, deletes and prints a company's documents. For reading, a route picks
 * documents with named, ofKind, ofPeriod or lastOfKinds, and shown turns them into records with
 * their files. Routes that change something go to Documents with the company's id, which keeps
 * other companies' documents out of reach.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { Attachments } from './attachments.ts';
import { describe } from './document-view.ts';
import { printForm } from './print-form.ts';

/** The documents that a request names, all of the kind and module that it says. */
function named({ bank, company, query }: Call): Document[] {
  // Ids are parted by semicolons here, but by commas in the print route. Without doc_ids the list
  // is empty and nothing is refused.
  const ids = query.get('doc_ids')?.split(';') ?? [];
  // One unknown id, or one of another kind or module, fails the whole request.
  return ids.map((id) => {
    const document = bank.get(Documents).get(company.id, id);
    if (document.docType !== query.get('doc_type') || document.docModule !== query.get('doc_module')) {
      throw new Refusal('3014', 'Документ не найден');
    }
    return document;
  });
}

function ofKind({ bank, company, query }: Call): Document[] {
  const documents = bank.get(Documents).of(company.id);
  return documents.filter(
    ({ docModule, docType }) => docModule === query.get('doc_module') && docType === query.get('doc_type'),
  );
}

/**
 * Turns 2026-03-05 into 20260305, a form in which comparing as text is comparing by date.
 */
const dayOf = ({ docDate }: Document) => docDate.slice(0, 10).replaceAll('-', '');

/** The documents dated within the days that the request names as 20260305. */
function ofPeriod(call: Call): Document[] {
  // Both days are included. A missing date_to becomes "9", which as text sorts after a day such as
  // 20260305. A limit that is missing, zero or not a number ends up undefined, and slice then
  // keeps the whole list.
  const [from, to, limit] = ['date_from', 'date_to', 'limit'].map((name) => call.query.get(name));
  return ofKind(call)
    .filter((document) => dayOf(document) >= (from ?? '') && dayOf(document) <= (to ?? '9'))
    .slice(0, Number(limit) || undefined);
}

/** The newest documents of several kinds, or of all, with their dates as 05.03.2026. */
function lastOfKinds({ bank, company, body, query }: Call): Document[] {
  const {
    dateFrom = '',
    dateTo = '9',
    docTypes = [],
  } = body as { dateFrom?: string; dateTo?: string; docTypes?: { docType: string }[] };
  // Sorting comes before the cut, so the newest remain. The date is rewritten last, because dayOf
  // needs the stored form: 2026-03-05 becomes 05.03.2026. That happens on copies and leaves the
  // stored documents as they are.
  return bank
    .get(Documents)
    .of(company.id)
    .filter(({ docType }) => !docTypes.length || docTypes.some((kind) => kind.docType === docType))
    .filter((document) => dayOf(document) >= dateFrom && dayOf(document) <= dateTo)
    .sort((a, b) => dayOf(b).localeCompare(dayOf(a)))
    .slice(0, Number(query.get('number_of_entries')) || undefined)
    .map((document) => ({
      ...document,
      docDate: document.docDate.slice(0, 10).split('-').reverse().join('.'),
    }));
}

/** Asked for by their ids, documents of these kinds come under a name of their own. */
const listNames: Record<string, string | undefined> = {
  doc_invoice: 'invoiceDoc',
  doc_pay_selffree: 'selfFreeDocument',
  doc_service: 'paymentServiceDocument',
  doc_pay_transfer_rur: 'payTransferRurDocument',
  request_lock_card: 'lockCardDocument',
  request_unlock_card: 'unlockCardDocument',
  doc_pay_p2p: 'p2PDocument',
};

/**
 * A kind that listNames lacks passes undefined as the name, and the default "document" applies.
 * The user goes to describe so that the actions suit whoever asks.
 */
function shown({ bank, user }: Call, documents: readonly Document[], name = 'document'): object {
  const show = (document: Document) => ({
    ...describe(bank, document, user),
    ...bank.get(Attachments).listOf(document.id),
  });
  return { [name]: asSent(documents.map(show)) };
}

export const documentService: Routes = {
  'GET rest/corp/document/visual/byid': (call) =>
    shown(call, named(call), listNames[`${call.query.get('doc_type')}`]),
  'GET rest/corp/document/visual/fordates': (call) => shown(call, ofPeriod(call)),
  'GET rest/corp/document/visual/list': (call) => shown(call, ofKind(call)),
  'GET rest/corp/document/fordates': (call) => shown(call, ofPeriod(call)),
  'POST rest/corp/last_documents/doc_types/visual': (call) => shown(call, lastOfKinds(call)),
  'POST rest/corp/last_documents/doc_types': (call) => ({
    lastDocument: asSent(lastOfKinds(call).map(({ docModule, docType, id }) => ({ docModule, docType, id }))),
  }),

  'PUT rest/corp/document/send': (call) => {
    // Stands before named, so such a user is refused whatever documents the request lists.
    if (call.user.mayNotSend) {
      throw new Refusal('3004', 'Не удается отправить один или более документов в банк');
    }
    // named goes through the whole list before the first document is sent, so a wrong id or kind
    // leaves all of them unsent.
    named(call).forEach(({ id }) => call.bank.get(Documents).send(call.company.id, id));
    return {};
  },

  'POST rest/corp/copy/document/:id': ({ bank, company, params }) => {
    const documents = bank.get(Documents);
    const original = documents.get(company.id, params['id']);
    // The undefined id makes save create a document instead of changing the original, and the
    // undefined docNumber lets it choose a new number.
    const { id } = documents.save(company.id, { ...original, id: undefined, docNumber: undefined });
    const attachments = bank.get(Attachments);
    // Each file is added anew under the copy's id, so deleting an attachment of one document
    // leaves the other's in place.
    attachments.of(original.id).forEach(({ file }) => attachments.add(id, file));
    return { id };
  },

  'DELETE rest/corp/delete/document/:id': ({ bank, company, params }) => {
    bank.get(Documents).delete(company.id, params['id']);
    return {};
  },

  'DELETE rest/corp/delete/document': ({ bank, company, query }) => {
    query
      .get('doc_ids')
      ?.split(';')
      .forEach((id) => bank.get(Documents).delete(company.id, id));
    return {};
  },

  'GET rest/corp/print/:format': ({ bank, company, query }) =>
    printForm(bank, company.id, query.get('doc_ids')?.split(',') ?? []),
};
