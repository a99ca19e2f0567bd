import type { Bank } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { Document } from '../bank/core/documents.ts';

/** The documents that the bank holds for the first company: all of them, or those of one kind. */
export function filed(bank: Bank, kind?: string): Document[] {
  const documents = bank.get(Documents).of('1001');
  return kind ? documents.filter(({ docType }) => docType === kind) : documents;
}
