import { DateUtils, currencySignOf, formatAmount } from '@/core/utilities';
import { describeDocument } from './describe-document';
import { DocumentModelBase } from './document-model-base';

/** By what the user knows a document among others: "Северный лес, 1 250,50 ₽, 5 марта в 14:07". */
export function nameDocument(document: DocumentModelBase): string {
  const { CreateStamp: time } = document;
  return [...nameSubject(document), time && `${DateUtils.toDayMonth(time)} в ${DateUtils.toTime(time)}`]
    .filter(Boolean)
    .join(', ');
}

/** Who gets how much: "Северный лес", "1 250,50 ₽". No line of a message ends within the sum. */
export function nameSubject(document: DocumentModelBase): string[] {
  const { money, title } = describeDocument(document);
  const name = title || (document.DocNumber ? `№ ${document.DocNumber}` : 'Документ без номера');
  if (!money?.Amount) {
    return [name];
  }
  const sum = `${formatAmount(Math.abs(money.Amount))} ${currencySignOf(money.Currency || 'RUR').text}`;
  return [name, sum.replaceAll(' ', '\u00a0')];
}
