import { AmountValue, pluralForm, sumByCurrency } from '@/core/utilities';
import { DocumentFormModelBase, DocumentReference, MoneyDocumentModel } from '@/documents';

/** What the user signs, in a few words: who gets how much. */
export interface SigningSubject {
  readonly title: string;
  readonly amounts: readonly AmountValue[];
}

/** A row of the history knows who is paid and how much. */
interface HistoryRow {
  readonly ContragentName?: string;
  readonly MoneyAmount?: AmountValue;
}

/** Reads it from forms, documents and rows of the history; mere identities say nothing. */
export function describeSubject(documents: readonly DocumentReference[]): SigningSubject | undefined {
  const known = documents.map(describe).filter((subject) => subject !== undefined);
  if (known.length < 2) {
    return known[0];
  }
  const noun = pluralForm(known.length, ['документ', 'документа', 'документов']);
  return {
    title: `${known.length} ${noun}`,
    amounts: sumByCurrency(known.flatMap(({ amounts }) => amounts)),
  };
}

function describe(document: DocumentReference): SigningSubject | undefined {
  const model = document instanceof DocumentFormModelBase ? document.toModel() : document;
  if (model instanceof MoneyDocumentModel) {
    const { Amount, Contragent, CurrCode, CurrCodeIso, Title } = model;
    return toSubject(Contragent.Fullname || Title, new AmountValue(Amount, CurrCodeIso || CurrCode || 'RUR'));
  }
  const { ContragentName, MoneyAmount } = document as HistoryRow;
  return toSubject(ContragentName, MoneyAmount);
}

function toSubject(title = '', money?: AmountValue): SigningSubject | undefined {
  const amounts = money?.Amount ? [new AmountValue(Math.abs(money.Amount), money.Currency)] : [];
  return title || amounts.length > 0 ? { title, amounts } : undefined;
}
