import { isDevMode } from '@angular/core';
import { HistorySettings } from '@/core/settings';
import type { DocumentModelBase, MoneyDocumentModel } from '@/documents';
import { CreditModel, findCredit } from '@/products';
import type { ProductBaseModel } from '@/products';
import type { StatementLine } from '../statements/statement-line';
import { HistoryMergeItem } from './history-merge-item';

/** What the merge reads; documents that move no money lack it. */
type PaidDocument = DocumentModelBase & Partial<MoneyDocumentModel> & { CreditContractNum?: string };

/** Every operation once: lines with the documents that caused them, then the documents that made no line yet. */
export function mergeItems(
  documents: readonly PaidDocument[],
  lines: readonly StatementLine[],
  products: readonly ProductBaseModel[],
): HistoryMergeItem[] {
  const documentOf = HistorySettings.Instance.HistoryList.OnMergeItemsUseId
    ? findById(documents)
    : findByPayment(documents);
  const find = findProducts(products);
  const united = new Set<DocumentModelBase>();
  const items = lines.map((line) => {
    const document = documentOf(line);
    if (!document) {
      return new HistoryMergeItem(undefined, line, find.ofLine(line));
    }
    united.add(document);
    const [payer, payee] = [find.payerOf(document), find.payeeOf(document)];
    return line.IsIncoming
      ? new HistoryMergeItem(document, line, find.ofLine(line) ?? payee, payer)
      : new HistoryMergeItem(document, line, payer ?? find.ofLine(line), payee);
  });
  // The list may be older than the statement: what has been paid doesn't wait for a signature any more.
  const paid = new Set(lines.map(({ ExtDocId, DocNumber, Amount }) => `${ExtDocId} ${DocNumber} ${Amount}`));
  const isPaid = ({ Status, Id, DocNumber, Amount }: PaidDocument) =>
    Status?.ForSign && paid.has(`${Id} ${DocNumber} ${Amount}`);
  const waiting = documents
    .filter((document) => !united.has(document) && !isPaid(document))
    .map(
      (document) => new HistoryMergeItem(document, undefined, find.payerOf(document), find.payeeOf(document)),
    );
  return [...items, ...waiting];
}

/**
 * The bank names the document; a transfer between own accounts makes two lines of one. Documents of different kinds may
 * share an id: what still waits for a signature has moved no money, and of the others the line's number tells.
 */
function findById(documents: readonly PaidDocument[]) {
  const signed = documents.filter(({ Status }) => !Status?.ForSign);
  const byNumber = indexBy(signed, ({ Id, DocNumber }) => `${Id} ${DocNumber}`);
  const byId = indexBy(signed, ({ Id }) => Id);
  const byExtRef = indexBy(signed, ({ ExtRef }) => ExtRef);
  return ({ ExtDocId, DocNumber }: StatementLine) =>
    byNumber.get(`${ExtDocId} ${DocNumber}`) ?? byId.get(ExtDocId) ?? byExtRef.get(ExtDocId);
}

/** A payment out of the same account with the same number and amount. Each document serves one line. */
function findByPayment(documents: readonly PaidDocument[]) {
  const keyOf = ({ DocNumber, Amount, AccNumber }: PaidDocument) =>
    [DocNumber, Math.abs(Amount ?? 0), AccNumber].join('_');
  const byPayment = indexBy(documents, keyOf);
  if (isDevMode()) {
    for (const twin of documents.filter((document) => byPayment.get(keyOf(document)) !== document)) {
      console.debug('Одинаковый хеш у документов: ', byPayment.get(keyOf(twin))?.Id, twin.Id);
    }
  }
  /** The id of the line that came first with a key. */
  const taken = new Map<string, string>();
  return ({ Id, IsIncoming, DocNumber, Amount, Payer, Payee }: StatementLine) => {
    const key = [DocNumber, Amount, Payer.AccountNumber].join('_');
    if (IsIncoming || !Payer.AccountNumber || !Payee.AccountNumber) {
      return undefined;
    }
    if (taken.has(key)) {
      if (isDevMode()) {
        console.debug('Одинаковый хеш у транзакций: ', taken.get(key), Id);
      }
      return undefined;
    }
    taken.set(key, Id);
    return byPayment.get(key);
  };
}

function findProducts(products: readonly ProductBaseModel[]) {
  const byId = indexBy(products, ({ Id }) => Id);
  const byNumber = indexBy(products, ({ Number }) => Number);
  const credits = products.filter((product) => product instanceof CreditModel);
  const { UsePaymentByCredit } = HistorySettings.Instance.Basic;
  return {
    payerOf: ({ AccId = '', CreditContractNum = '' }: PaidDocument) =>
      UsePaymentByCredit && CreditContractNum ? findCredit(credits, CreditContractNum) : byId.get(AccId),
    payeeOf: ({ CorrAccId = '' }: PaidDocument) => byId.get(CorrAccId),
    ofLine: ({ IsIncoming, Payer, Payee }: StatementLine) =>
      byNumber.get((IsIncoming ? Payee : Payer).AccountNumber),
  };
}

/** The first of each key. */
function indexBy<T>(list: readonly T[], key: (item: T) => string | undefined): Map<string, T> {
  const index = new Map<string, T>();
  for (const item of list) {
    const value = key(item);
    if (value && !index.has(value)) {
      index.set(value, item);
    }
  }
  return index;
}
