import type { Bank } from '../bank.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { writeSum } from '../core/sums.ts';

/** What the user signs: a title, and rows of a name and a value. A recall tells of the document that it takes back. */
export function describeDocument(bank: Bank, document: Document): string {
  const documents = bank.get(Documents);
  const { cancelDocId, companyId } = document;
  const described = cancelDocId ? documents.get(companyId, `${cancelDocId}`) : document;
  const { corrAccNumber, corrFullname } = described;
  const name = documents.nameOf(described);
  const sum = documents.sumOf(described, companyId);
  return [
    cancelDocId ? `Отзыв документа «${name}»` : name,
    corrFullname && `Получатель: ${corrFullname}`,
    corrAccNumber && `Счёт получателя: ${corrAccNumber}`,
    sum[0] && `Сумма: ${writeSum(sum)}`,
  ]
    .filter(Boolean)
    .join('\n');
}
