import { DateUtils, currencySignOf, formatAmount } from '@/core/utilities';
import { describeDocument } from '../models/describe-document';
import { DocumentModelBase } from '../models/document-model-base';

/** By what the user knows a document among others: "Северный лес, 1 250,50 ₽, 5 марта в 14:07". */
export function nameDocument(document: DocumentModelBase): string {
  const { money, title } = describeDocument(document);
  const { CreateStamp: time, DocNumber } = document;
  return [
    title || `№ ${DocNumber}`,
    money?.Amount &&
      `${formatAmount(Math.abs(money.Amount))} ${currencySignOf(money.Currency || 'RUR').text}`,
    time && `${DateUtils.toDayMonth(time)} в ${DateUtils.toTime(time)}`,
  ]
    .filter(Boolean)
    .join(', ');
}
