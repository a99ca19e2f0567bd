import { AmountValue, pluralForm, sumByCurrency } from '@/core/utilities';
import { DocumentFormModelBase, DocumentReference, MoneyDocumentModel } from '@/documents';

/** What the user signs, in a few words: who gets how much. */
export interface SigningSubject {
  readonly title: string;
  readonly amounts: readonly AmountValue[];
}

/** Rows of the history know who is paid and how much; other things at least how they are called. */
interface Described {
  readonly Title?: string;
  readonly ContragentName?: string;
  readonly MoneyAmount?: AmountValue;
}

/** Reads it from forms, documents, rows of the history and whatever else has a title. */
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
  const model: unknown = document instanceof DocumentFormModelBase ? document.toModel() : document;
  if (model instanceof MoneyDocumentModel) {
    const { Amount, Contragent, CurrCode, CurrCodeIso, Title } = model;
    return toSubject(Contragent.Fullname || Title, new AmountValue(Amount, CurrCodeIso || CurrCode || 'RUR'));
  }
  const { ContragentName, MoneyAmount, Title } = model as Described;
  return toSubject(ContragentName || Title, MoneyAmount);
}

function toSubject(title = '', money?: AmountValue): SigningSubject | undefined {
  const amounts = money?.Amount ? [new AmountValue(Math.abs(money.Amount), money.Currency)] : [];
  return title || amounts.length > 0 ? { title, amounts } : undefined;
}
