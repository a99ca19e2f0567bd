import { areas } from './areas.ts';
import { Bank } from './bank.ts';
import { ClientRequests } from './core/client-requests.ts';
import { Documents } from './core/documents.ts';

/** A bank as it is at the start: with the products, kinds and documents of all its areas. */
export function openBank(): Bank {
  const bank = new Bank();
  const documents = bank.get(Documents);
  areas.forEach((area) => area.firstProducts?.(bank));
  areas.forEach((area) => documents.addKinds(area.kinds?.(bank) ?? {}));
  areas.forEach((area) => bank.get(ClientRequests).add(area.clientRequests?.(bank) ?? {}));
  documents.addFirst(areas.flatMap((area) => area.firstDocuments?.(bank) ?? []));
  return bank;
}
