import type { Call } from './area.ts';
import { Documents } from './documents.ts';

/** The path of a kind: an empty body asks for what a new document needs, a filled one saves the document. */
export function saving(docType: string) {
  return ({ bank, company, body }: Call): object => {
    const documents = bank.get(Documents);
    return Object.keys(body ?? {}).length === 0
      ? (documents.kindOf(docType).setup?.(company.id) ?? { docSettings: [] })
      : { id: documents.save(company.id, { docType, ...body }).id };
  };
}
