import type { Bank } from '../bank.ts';
import { isoDay } from './days.ts';
import { Documents } from './documents.ts';
import type { Document } from './documents.ts';
import { Serials } from './serials.ts';

/** One of the documents that the bank has from the start: signed and carried out, unless `fields` say otherwise. */
export function pastDocument(
  bank: Bank,
  companyId: string,
  docType: string,
  at: Date,
  fields: Record<string, unknown>,
): Document {
  return {
    id: bank.get(Serials).id(at),
    companyId,
    docModule: 'qorsaul',
    docType,
    docNumber: bank.get(Serials).documentNumber(companyId, docType),
    docDate: isoDay(at),
    createStamp: at.toISOString(),
    status: 'end',
    signStatus: 2,
    ...bank.get(Documents).kindOf(docType).complete?.(fields, companyId),
    ...fields,
  };
}
