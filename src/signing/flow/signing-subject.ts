import { AmountValue, pluralForm, sumByCurrency } from '@/core/utilities';
import {
  DocumentFormModelBase,
  DocumentModelBase,
  DocumentReference,
  DocumentSubject,
  MoneyDocumentModel,
  describeDocument,
} from '@/documents';

/** What the user signs, in a few words: who gets how much, or what is asked of the bank. */
export interface SigningSubject {
  readonly title: string;
  readonly amounts: readonly AmountValue[];
  /** Money leaves the company. */
  readonly isPaid: boolean;
}

/** What a row of the history, or something else that isn't a document itself, knows of its document. */
interface Described {
  readonly Title?: string;
  readonly ContragentName?: string;
  readonly MoneyAmount?: AmountValue;
  readonly Model?: DocumentModelBase;
}

/** Reads it from forms, documents, rows of the history and whatever else has a title. */
export function describeSubject(documents: readonly DocumentReference[]): SigningSubject | undefined {
  const known = documents.map(describe).filter(({ money, title }) => title || money?.Amount);
  if (known.length === 0) {
    return undefined;
  }
  const noun = pluralForm(known.length, ['документ', 'документа', 'документов']);
  const sums = known.flatMap(({ money }) => (money?.Amount ? [money] : []));
  return {
    title: known.length > 1 ? `${known.length} ${noun}` : known[0].title,
    amounts: sumByCurrency(sums.map(({ Amount, Currency }) => new AmountValue(Math.abs(Amount), Currency))),
    isPaid: sums.some(({ Amount }) => Amount < 0),
  };
}

function describe(document: DocumentReference): DocumentSubject {
  const model: unknown = document instanceof DocumentFormModelBase ? document.toModel() : document;
  if (model instanceof DocumentModelBase) {
    return nameOwnAccount(describeDocument(model), model);
  }
  const { ContragentName, Model, MoneyAmount, Title } = model as Described;
  return nameOwnAccount({ title: Title || ContragentName || '', money: MoneyAmount }, Model);
}

/** Of a transfer between the company's own accounts, its own name as the payee doesn't say where the money goes. */
function nameOwnAccount(subject: DocumentSubject, document?: DocumentModelBase): DocumentSubject {
  if (!(document instanceof MoneyDocumentModel) || subject.title !== document.Contragent.Fullname) {
    return subject;
  }
  const number = document.CorrAccId && document.CorrDirection.CorrAccNumber;
  return number ? { ...subject, title: `${subject.title}, счет *${number.slice(-4)}` } : subject;
}
